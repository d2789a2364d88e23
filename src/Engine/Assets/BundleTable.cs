namespace Tillory.Engine;

/// <summary>Which bundles belong together. The builder puts it into a bundle of its own, so that a game can fetch it before all others.</summary>
/// <param name="needs">For each bundle those whose assets it uses directly.</param>
public sealed class BundleTable(IReadOnlyDictionary<string, string[]> needs) : Asset
{
    public const string BundleName = "HD";
    public const string AssetName = "AssetBundleManifest";

    /// <summary>The bundles whose assets the given one uses directly; nothing for an unknown one.</summary>
    public IReadOnlyList<string> For(string bundle) => needs.GetValueOrDefault(bundle, []);

    /// <summary>Reads the table of a bundle file without loading the bundle.</summary>
    /// <exception cref="IOException">There is no such file, or it cannot be read.</exception>
    /// <exception cref="InvalidDataException">The file is no bundle with a table.</exception>
    public static BundleTable Open(string path)
    {
        using BundleFile file = BundleFile.Open(path);
        BundleEntry entry = file.Entries.FirstOrDefault(entry => entry.Kind == AssetKind.BundleTable)
            ?? throw new InvalidDataException($"{path} has no table of bundles.");
        return Read(new BinaryReader(new MemoryStream(file.Read(entry))));
    }

    public void Write(BinaryWriter writer) =>
        writer.WriteList(needs, entry => { writer.Write(entry.Key); writer.WriteList(entry.Value, writer.Write); });

    public static BundleTable Read(BinaryReader reader) =>
        new(reader.ReadArray(() => (Name: reader.ReadString(), Needs: reader.ReadArray(reader.ReadString)))
            .ToDictionary(entry => entry.Name, entry => entry.Needs));
}
