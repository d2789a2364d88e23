namespace Tillory.ContentBuilder;

/// <summary>Lets the engine load assets that are not yet in a bundle file.</summary>
/// <param name="faulty">Gets the addresses of those that are there but broken, which has been reported.</param>
internal sealed class BuiltBundle(string name, IReadOnlyList<BuiltAsset> assets, HashSet<string> faulty) : IBundleContents
{
    public string Name => name;
    public string Hash => "";
    public IReadOnlyList<string> Dependencies => [];
    public IReadOnlyList<BundleEntry> Entries { get; } = [.. assets.Select((asset, index) => new BundleEntry(asset.Kind, asset.Name, index, 0))];

    public byte[] Read(BundleEntry entry)
    {
        byte[] contents = assets[(int)entry.Offset].Contents();
        if (contents.Length == 0) faulty.Add($"{name}/{entry.Name}");
        return contents;
    }

    public byte[] ReadStart(BundleEntry entry, int length) => Read(entry);

    public void Dispose() { }
}
