using System.Xml;

namespace Tillory.Tests.Bundles;

/// <summary>Bundles as the content builder makes them: a folder for each quality, with the table of what needs what and the manifest.</summary>
internal sealed class SampleContent(string folder)
{
    private readonly Dictionary<string, string[]> _needs = [];

    public string PathOf(string bundle) => Path.Combine(folder, "HD", bundle);

    /// <summary>Makes a bundle with a text "text" and, each under its name, some templates.</summary>
    public SampleContent Add(string bundle, string[] needs, string text = "", params (string Name, string Xml)[] templates)
    {
        Directory.CreateDirectory(Path.Combine(folder, "HD"));
        _needs[bundle] = needs;
        BundleFile.Write(PathOf(bundle), bundle, needs,
            [(AssetKind.Text, "text", Utf8(text)), .. templates.Select(template => (AssetKind.Template, template.Name, Utf8(template.Xml)))]);
        return this;
    }

    public SampleContent Publish(string version = "0.35.0.17")
    {
        var table = new MemoryStream();
        new BundleTable(_needs).Write(new BinaryWriter(table));
        BundleFile.Write(PathOf("HD"), "HD", [], [(AssetKind.BundleTable, BundleTable.AssetName, table.ToArray())]);
        var manifest = new BundlesInfoHolder(version, _needs.Keys.Append("HD").Select(Describe));
        new XmlDocument().CreateFrom(manifest).Save(PathOf("bundles.xml"));
        return this;
    }

    private AssetBundleInfo Describe(string bundle)
    {
        using BundleFile file = BundleFile.Open(PathOf(bundle));
        return new AssetBundleInfo(bundle, (ulong)new FileInfo(PathOf(bundle)).Length, UInt128.Parse(file.Hash, System.Globalization.NumberStyles.HexNumber));
    }

    private static byte[] Utf8(string text) => System.Text.Encoding.UTF8.GetBytes(text);
}
