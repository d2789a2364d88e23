namespace QN.Bundles.AssetBundles;

/// <summary>The versions of bundles that lie on this device: those that came with the program, and those that were downloaded since.</summary>
/// <param name="getClientPath">The file of a bundle that came with the program.</param>
internal sealed class LocalBundles(AssetBundleLoaderSettings settings, CacheCleanUtility cacheCleanUtility, Func<string, string> getClientPath)
{
    private BundlesInfoHolder _clientInfo = new();
    private DateTime _clientInfoTime;

    public bool HasClientInfo => _clientInfo.AssetBundles.Count > 0;

    /// <summary>Reads the manifest of the program's own bundles, when they were built anew.</summary>
    public void RefreshClientInfo()
    {
        DateTime time = File.GetLastWriteTimeUtc(Path.Combine(settings.ClientFolder, settings.InfoFilename));
        if (time == _clientInfoTime) return;
        _clientInfoTime = time;
        _clientInfo = BundlesInfoHolder.TryCreateFromFolder(settings.ClientFolder, settings.InfoFilename) ?? new BundlesInfoHolder();
        if (_clientInfo.Table is { } table) SafeCallWrapper.Call(() => _clientInfo.ReadNeeds(getClientPath(table.Name)));
    }

    public AssetBundleInfo? FindClientInfo(string bundleName) => _clientInfo.Find(bundleName);

    /// <summary>The file of this very version. Null when it is not here.</summary>
    public string? FindFile(AssetBundleInfo info)
    {
        if (BundleCache.Has(info.Name, info.Hash)) return BundleCache.PathOf(info.Name, info.Hash);
        return FindClientInfo(info.Name)?.Hash == info.Hash ? FindClientFile(info.Name) : null;
    }

    /// <summary>The newest version that is here. Null when there is none.</summary>
    public AssetBundleInfo? FindNewest(string bundleName)
    {
        AssetBundleInfo? client = FindClientFile(bundleName) == null ? null : FindClientInfo(bundleName);
        // What an earlier client has downloaded is older than what came with this one.
        if (client != null && cacheCleanUtility.IsCacheCleanRequired) return client;
        return BundleCache.FindNewest(bundleName) is { } file && AssetBundleInfo.TryCreateFromFile(file) is { } cached ? cached : client;
    }

    /// <summary>After an update of the program, deletes the downloaded versions that have a successor here.</summary>
    public void TryCleanCache(IEnumerable<AssetBundleInfo> infos) =>
        cacheCleanUtility.TryCleanCache(infos.Where(info => FindFile(info) != null || FindClientFile(info.Name) != null));

    private string? FindClientFile(string bundleName) => getClientPath(bundleName) is var path && File.Exists(path) ? path : null;
}
