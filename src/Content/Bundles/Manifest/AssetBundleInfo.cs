using System.Globalization;
using System.Xml;

namespace QN.Bundles.AssetBundles;

/// <summary>What the manifest says of a bundle on the server.</summary>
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

    public AssetBundleInfo Load(XmlNode node)
    {
        Name = node.GetNotEmptyStringAttr("name");
        // The name becomes part of a path on this device.
        if (!AppPaths.IsFileName(Name)) throw new InvalidDataException($"\"{Name}\" cannot be the name of a bundle.");
        Size = node.GetAttrValue("size", 0ul);
        Hash = UInt128.TryParse(node.GetNotEmptyStringAttr("hash"), NumberStyles.AllowHexSpecifier, CultureInfo.InvariantCulture, out UInt128 hash) ? hash : 0;
        return this;
    }

    public void Save(XmlElement element)
    {
        element.AddAttrValue("name", Name);
        element.AddAttrValue("size", Size);
        element.AddAttrValue("hash", $"{Hash:x32}");
    }
}
