namespace Tillory.Context;

public static class BundlesLoaderInitializer
{
    private const long FreeSpaceMb = 21;

    /// <summary>Downloads leave room for the saved game.</summary>
    public static DiskSpaceResolver CreateDiskSpaceResolver() => new(DiskUtils.CheckAvailableSpace, (ulong)FileUtils.GetBytesFromMb(FreeSpaceMb));

    public static IBundlesLoader<BundleTag> CreateLoader(
        IBundleInfoProvider<BundleTag> infoProvider, ICdnUtility cdnUtility, CdnRequest cdnRequest, VersionInfo version, DiskSpaceResolver spaceResolver)
    {
        var settings = new AssetBundleLoaderSettings(
            EnableRemoteBundles: Configs.Current.EnableRemoteBundles,
            InfoFilename: NetUtils.BundlesFilename,
            DownloadTimeout: NetUtils.WWWBundleTimeout,
            InfoExpirationTime: NetUtils.WWWBundlesXmlExpirationTime,
            EnableParallelTagDownload: true,
            RetryAttempts: NetUtils.WWWRetryAttempts)
        {
            ClientFolder = AppPaths.Content,
        };
        var holder = new BundlesHolder(autoClear: true);
        var loader = new AssetBundleLoader<BundleTag>(settings, infoProvider, cdnUtility, cdnRequest, holder,
            spaceResolver, static () => BundlesType.HD, version);
        return new DependentAssetBundleLoader<BundleTag>(loader, infoProvider);
    }
}
