namespace QN.Bundles.AssetBundles;

/// <summary>After an update of the client, deletes the downloaded bundles that the new manifest has replaced.</summary>
/// <param name="enabled">False when bundles are not downloaded at all.</param>
public sealed class CacheCleanUtility(bool enabled, VersionInfo version)
{
    private const string Key = "last_installed_version";

    /// <summary>The client that cleaned last.</summary>
    public static string LastInstalledVersion
    {
        get => ProjectContextResolver.DeviceStorage.GetString(Key);
        set => ProjectContextResolver.DeviceStorage.SetString(Key, value);
    }

    public string ActualVersion => version.ClientVerString;

    public bool IsCacheCleanRequired => enabled && LastInstalledVersion != ActualVersion;

    public void TryCleanCache(IEnumerable<AssetBundleInfo> infos)
    {
        if (!IsCacheCleanRequired) return;
        ClearOtherVersions(infos);
        MarkAsCleaned();
    }

    public static void ClearOtherVersions(IEnumerable<AssetBundleInfo> infos)
    {
        foreach (AssetBundleInfo info in infos) BundleCache.Clear(info.Name, except: info.Hash);
    }

    public void MarkAsCleaned() => LastInstalledVersion = ActualVersion;
}
