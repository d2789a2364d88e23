namespace QN.Bundles.AssetBundles;

/// <summary>
/// Keeps the loaded bundles. It knows their handles only weakly, so it can tell which bundles nobody needs any more.
/// Unloading frees the bundle itself; assets loaded from it stay.
/// </summary>
public sealed class BundlesHolder
{
    private const float ClearInterval = 1;

    private readonly Dictionary<string, BundleHolder> _holders = [];

    /// <param name="autoClear">Unload what nobody needs, once a second.</param>
    public BundlesHolder(bool autoClear)
    {
        if (autoClear) new IntervalAsyncUpdater(UnloadUnusedBundles, ClearInterval, ClearInterval).Start();
    }

    /// <summary>The first bundle of a name stays; another one is ignored.</summary>
    public IBundleWrapper Hold(string bundleName, Bundle bundle) => _holders.GetOrCreate(bundleName, () => new BundleHolder(bundleName, bundle)).Wrapper;

    public IBundleWrapper? Find(string bundleName) => _holders.GetOrDefault(bundleName)?.Wrapper;

    public bool Contains(string bundleName) => _holders.ContainsKey(bundleName);

    public void UnloadBundle(string bundleName)
    {
        if (_holders.Remove(bundleName, out BundleHolder? holder)) holder.Unload();
    }

    public void UnloadBundles()
    {
        foreach (BundleHolder holder in _holders.Values) holder.Unload();
        _holders.Clear();
    }

    public void UnloadUnusedBundles()
    {
        // A dictionary allows removing while it is walked.
        foreach ((string bundleName, BundleHolder holder) in _holders)
            if (!holder.IsBusy) UnloadBundle(bundleName);
    }
}
