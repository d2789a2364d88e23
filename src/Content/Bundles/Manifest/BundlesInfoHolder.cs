using System.Xml;

namespace QN.Bundles.AssetBundles;

/// <summary>The manifest "bundles.xml": the bundles that the server has for one version of the client.</summary>
public sealed class BundlesInfoHolder : XmlNodeLoadable<BundlesInfoHolder>, XmlNodeSaveable<BundlesInfoHolder>
{
    public BundlesInfoHolder() { }

    public BundlesInfoHolder(string version, IEnumerable<AssetBundleInfo> assetBundles)
    {
        Version = version;
        AssetBundles = [.. assetBundles];
    }

    /// <summary>The four numbers of the client's version; empty in a document without content.</summary>
    public string Version { get; private set; } = "";

    public List<AssetBundleInfo> AssetBundles { get; private set; } = [];

    /// <summary>The bundle with the table of what needs what. It is named after the quality of the pictures.</summary>
    internal AssetBundleInfo? Table => AssetBundles.Find(static bundle => Enum.GetNames<BundlesType>().Contains(bundle.Name));

    /// <summary>Null when the text is no manifest.</summary>
    public static BundlesInfoHolder? TryCreateFromText(string text) => TryCreate(XmlUtils.TextToXmlDocument(text));

    /// <summary>Null when there is no saved file, or it is damaged.</summary>
    public static BundlesInfoHolder? TryCreateFromSave(string filename) => TryCreateFromFolder(AppPaths.Data, filename);

    public static BundlesInfoHolder? TryCreateFromFolder(string folder, string filename) =>
        TryCreate(XmlUtils.LoadXmlDocumentFromDirectory(filename, tryToDecode: false, crc32: 0, folder));

    public BundlesInfoHolder Load(XmlNode node)
    {
        Version = node.GetNotEmptyStringAttr("version");
        AssetBundles = node.LoadNodeList("bundle", _ => new AssetBundleInfo());
        return this;
    }

    public void Save(XmlElement element)
    {
        element.AddAttrValue("version", Version);
        element.SaveNodeList("bundle", AssetBundles);
    }

    internal AssetBundleInfo? Find(string bundleName) => AssetBundles.Find(bundle => bundle.Name == bundleName);

    internal void ReadNeeds(string tableFile)
    {
        BundleTable table = BundleTable.Open(tableFile);
        foreach (AssetBundleInfo bundle in AssetBundles) bundle.Needs = table.For(bundle.Name);
    }

    private static BundlesInfoHolder? TryCreate(XmlLoadResult loaded)
    {
        try
        {
            return loaded.Document?.LoadFromXPath("root", new BundlesInfoHolder());
        }
        catch (Exception error) when (error is InvalidOperationException or InvalidDataException)
        {
            Log.TraceException(error);
            return null;
        }
    }
}
