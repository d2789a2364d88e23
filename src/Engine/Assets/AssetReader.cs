namespace Tillory.Engine;

/// <summary>Makes an asset of one kind from a bundle.</summary>
/// <param name="Gives">The type of the assets it makes.</param>
/// <param name="Read">Reads one entry of a bundle; none when it has told itself what is wrong.</param>
/// <param name="Holds">What such an asset can be asked for besides itself, see <see cref="Asset.As"/>.</param>
internal sealed record AssetReader(Type Gives, Func<Bundle, BundleEntry, Asset?> Read, Type? Holds = null)
{
    /// <summary>All kinds that the engine knows: <c>AssetReaders</c> lists them, which stands above everything that can be an asset.</summary>
    public static IReadOnlyDictionary<AssetKind, AssetReader> All { private get; set; } = new Dictionary<AssetKind, AssetReader>();

    public static AssetReader? Of(AssetKind kind) => All.GetValueOrDefault(kind);

    public bool MayGive(Type wanted) =>
        Gives.IsAssignableTo(wanted) || wanted.IsAssignableTo(Gives) || (Holds != null && (wanted.IsAssignableTo(Holds) || wanted.IsInterface));
}
