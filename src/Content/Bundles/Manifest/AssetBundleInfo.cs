using System.Globalization;
using System.Xml;

namespace QN.Bundles.AssetBundles;

/// <summary>One version of a bundle, as a manifest tells of it.</summary>
public sealed class AssetBundleInfo : XmlNodeLoadable<AssetBundleInfo>, XmlNodeSaveable<AssetBundleInfo>
{
    public AssetBundleInfo() { }

    public AssetBundleInfo(string name, ulong size, UInt128 hash)
    {
        Name = name;
        Size = size;
        Hash = hash;
    }

    public string Name { get; private set; } = "";

    /// <summary>In bytes.</summary>
    public ulong Size { get; private set; }

    /// <summary>Tells versions of the bundle apart; 0 when the manifest gives none that can be read.</summary>
    public UInt128 Hash { get; private set; }

    /// <summary>The bundles that this version uses directly. They stand in the manifest's table, not in the manifest.</summary>
    public IReadOnlyList<string> Needs { get; internal set; } = [];

    public AssetBundleInfo Load(XmlNode node)
    {
        Name = node.GetNotEmptyStringAttr("name");
        // The name becomes part of a path on this device.
        if (!AppPaths.IsFileName(Name)) throw new InvalidDataException($"\"{Name}\" cannot be the name of a bundle.");
        Size = node.GetAttrValue("size", 0ul);
        Hash = ParseHash(node.GetNotEmptyStringAttr("hash"));
        return this;
    }

    public void Save(XmlElement element)
    {
        element.AddAttrValue("name", Name);
        element.AddAttrValue("size", Size);
        element.AddAttrValue("hash", $"{Hash:x32}");
    }

    /// <summary>What the file of a bundle says of itself. Null when it cannot be read.</summary>
    internal static AssetBundleInfo? TryCreateFromFile(string path)
    {
        try
        {
            using BundleFile file = BundleFile.Open(path);
            return new AssetBundleInfo(file.Name, (ulong)new FileInfo(path).Length, ParseHash(file.Hash)) { Needs = file.Dependencies };
        }
        catch (Exception error) when (error is IOException or InvalidDataException or UnauthorizedAccessException)
        {
            Log.TraceException(error);
            return null;
        }
    }

    private static UInt128 ParseHash(string text) =>
        UInt128.TryParse(text, NumberStyles.AllowHexSpecifier, CultureInfo.InvariantCulture, out UInt128 hash) ? hash : 0;
}
