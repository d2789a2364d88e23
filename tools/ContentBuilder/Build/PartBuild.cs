using System.Text;

namespace Tillory.ContentBuilder;

/// <summary>What a step has in its hands while it builds a part: a place for its assets, for what is wrong, and the assets of others.</summary>
public sealed class PartBuild(string bundle, string assetsFolder, Problems problems, BuildCache cache, Catalogue others)
{
    private readonly List<BuiltAsset> _assets = [];
    private readonly SortedSet<string> _dependencies = new(StringComparer.Ordinal);

    public string AssetsFolder { get; } = assetsFolder;
    public Problems Problems { get; } = problems;

    /// <summary>Keeps dear results from one run to the next.</summary>
    public BuildCache Cache { get; } = cache;

    public IReadOnlyList<BuiltAsset> Assets => _assets;
    public IReadOnlyCollection<string> Dependencies => _dependencies;

    /// <summary>Assets keep the order in which they are added. A name is unique in its kind and bundle, whatever its capitals.</summary>
    public void Add(AssetKind kind, string name, byte[] contents) => _assets.Add(new BuiltAsset(bundle, kind, name, () => contents));

    public void Add(AssetKind kind, string name, Action<BinaryWriter> write) => Add(kind, name, Bytes(write));

    internal static byte[] Bytes(Action<BinaryWriter> write)
    {
        var bytes = new MemoryStream();
        using var writer = new BinaryWriter(bytes, Encoding.UTF8);
        write(writer);
        return bytes.ToArray();
    }

    /// <summary>Says that an asset of this name would be there if it had no faults, so that those who use it do not report it as missing.</summary>
    public void AddFaulty(AssetKind kind, string name)
    {
        if (!_assets.Exists(asset => asset.Kind == kind && asset.Name == name)) Add(kind, name, []);
    }

    /// <summary>
    /// The asset "bundle/name" that a step before this one has made, or none after reporting it with the nearest right name.
    /// The bundle that is being built will depend on the bundle of that asset.
    /// </summary>
    public BuiltAsset? Find(AssetKind kind, string address, string file, int line) => Find([kind], address, file, line);

    /// <summary>The same for an asset that may be of several kinds.</summary>
    public BuiltAsset? Find(AssetKind[] kinds, string address, string file, int line)
    {
        if (kinds.Select(kind => others.Find(kind, address)).FirstOrDefault(asset => asset != null) is not { } found)
        {
            Problems.Unknown(file, line, $"there is no {string.Join(" or ", kinds).ToLowerInvariant()} \"{address}\"",
                address, kinds.SelectMany(others.Addresses));
            return null;
        }
        DependOn(found.Bundle);
        return found;
    }

    public void DependOn(string otherBundle) => _dependencies.Add(otherBundle);

    /// <summary>Everything that steps before this one have made.</summary>
    public Catalogue Others => others;
}
