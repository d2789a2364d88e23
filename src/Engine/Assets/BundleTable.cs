namespace Tillory.Engine;

/// <summary>Which bundles belong together. The builder puts it into a bundle of its own, so that a game can fetch it before all others.</summary>
/// <param name="needs">For each bundle those whose assets it uses directly.</param>
public sealed class BundleTable(IReadOnlyDictionary<string, string[]> needs) : Asset
{
    public const string BundleName = "HD";
    public const string AssetName = "AssetBundleManifest";

    /// <summary>All bundles that the given one needs, directly or through others; nothing for an unknown one.</summary>
    public IReadOnlyList<string> AllFor(string bundle)
    {
        List<string> found = [bundle];
        for (int i = 0; i < found.Count; i++)
            found.AddRange(needs.GetValueOrDefault(found[i], []).Where(next => !found.Contains(next)).ToArray());
        return found[1..];
    }

    public void Write(BinaryWriter writer) =>
        writer.WriteList(needs, entry => { writer.Write(entry.Key); writer.WriteList(entry.Value, writer.Write); });

    public static BundleTable Read(BinaryReader reader) =>
        new(reader.ReadArray(() => (Name: reader.ReadString(), Needs: reader.ReadArray(reader.ReadString))).ToDictionary(entry => entry.Name, entry => entry.Needs));
}
