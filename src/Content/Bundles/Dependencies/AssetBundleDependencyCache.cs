namespace QN.Bundles.AssetBundles;

/// <summary>Which bundles those need that somebody has asked for so far.</summary>
internal sealed class AssetBundleDependencyCache
{
    private readonly Dictionary<string, IReadOnlyList<string>> _cachedDependencies = [];

    public void AddOrUpdate(string bundleName, IReadOnlyList<string> dependencies) => _cachedDependencies[bundleName] = dependencies;

    public bool HasDependencies(string bundleName) => _cachedDependencies.ContainsKey(bundleName);

    /// <summary>One that several of the bundles need comes up several times.</summary>
    public IReadOnlyList<string> GetAllDependencies(IEnumerable<string> bundleNames) =>
        [.. bundleNames.SelectMany(name => _cachedDependencies.GetOrElse(name, []))];
}
