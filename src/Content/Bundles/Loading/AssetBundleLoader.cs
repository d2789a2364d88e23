namespace QN.Bundles.AssetBundles;

/// <summary>
/// Loads bundles without those that they need; that is what <see cref="DependentAssetBundleLoader{TBundleTag}"/> adds. A downloaded bundle
/// stays on this device, and opens without the network from then on.
/// </summary>
/// <param name="getBundlesType">The quality that this device wants.</param>
public sealed partial class AssetBundleLoader<TBundleTag>(
    AssetBundleLoaderSettings settings,
    IBundleInfoProvider<TBundleTag> infoProvider,
    ICdnUtility cdnUtility,
    CdnRequest cdnRequest,
    BundlesHolder bundlesHolder,
    DiskSpaceResolver diskSpaceResolver,
    Func<BundlesType> getBundlesType,
    VersionInfo version) : IBundlesLoader<TBundleTag> where TBundleTag : notnull
{
    private const float SmallestProgress = 0.01f;

    private readonly Dictionary<string, DownloadingBundleInfo> _downloadingBundles = [];
    private readonly BundlesInfoStore _infoStore = new(settings, version);
    private readonly BundleDownloader _downloader = new(settings, cdnUtility);

    private BundlesType _bundlesType;

    public BundlesType BundlesType
    {
        get => _bundlesType == BundlesType.None ? _bundlesType = getBundlesType() : _bundlesType;
        set => _bundlesType = value;
    }

    // Without a server every bundle is one of the client's own.
    private bool HasServer => settings.EnableRemoteBundles && _downloader.GetRelativeCdn(0).Length > 0;

    public Promise WaitBundlesInfo() => HasServer ? _infoStore.WaitBundlesInfo(RequestBundlesInfo) : Promise.Resolved();

    public Promise<IBundleWrapper> DownloadBundle(string bundleName, DownloadingBundleOpts options = default)
    {
        if (_downloadingBundles.TryGetValue(bundleName, out DownloadingBundleInfo? running))
        {
            if (!options.BackgroundOpt) running.Opts = options;
            return running.Promise;
        }
        if (bundlesHolder.Find(bundleName) is { } held)
        {
            if (!options.BackgroundOpt)
            {
                EventManager.Fire(new Loading_BundleProgressChange(bundleName, 1));
                EventManager.Fire(new Loading_BundleFinish(bundleName, ""));
            }
            return Promise.Resolved(held);
        }
        var download = new DownloadingBundleInfo(options);
        _downloadingBundles.Add(bundleName, download);
        Promise<IBundleWrapper> hold = Hold(bundleName);
        hold.WhenSettled(() =>
        {
            _downloadingBundles.Remove(bundleName);
            EventManager.Fire(new Loading_BundleFinish(bundleName, hold.Error?.Message ?? ""));
        });
        download.Promise.Follow(hold);
        return download.Promise;
    }

    public void UnloadBundle(string bundleName) => bundlesHolder.UnloadBundle(bundleName);

    public void UnloadBundles() => bundlesHolder.UnloadBundles();

    public bool IsBundleDownloaded(string bundleName) =>
        bundlesHolder.Contains(bundleName)
        || GetBundleSource(bundleName) == BundlesSource.Client
        || _infoStore.FindBundleInfo(bundleName) is { } info && BundleCache.Has(bundleName, info.Hash);

    public bool IsBundleCurrentDownloading(string bundleName) => _downloadingBundles.ContainsKey(bundleName);

    public bool IsDownloadingAnyBundles(bool onlyForeground) => GetDownloadingBundleCount(onlyForeground) > 0;

    public int GetDownloadingBundleCount(bool onlyForeground) => _downloadingBundles.Values.Count(download => !(onlyForeground && download.Opts.BackgroundOpt));

    public ulong GetBundleSize(string bundleName, bool onlyNonDownloaded) =>
        onlyNonDownloaded && IsBundleDownloaded(bundleName) ? 0 : _infoStore.FindBundleInfo(bundleName)?.Size ?? 0;

    public ulong GetBundlesSize(IReadOnlyCollection<string> bundleNames, bool onlyNonDownloaded) =>
        bundleNames.Aggregate(0ul, (sum, bundleName) => sum + GetBundleSize(bundleName, onlyNonDownloaded));

    internal BundlesSource GetBundleSource(string bundleName) => HasServer ? infoProvider.GetBundleSource(bundleName) : BundlesSource.Client;

    // A server that is silent must not hold up the game for ever.
    private Promise<WebResponse> RequestBundlesInfo() =>
        cdnRequest.Get(infoProvider.GetBundlesInfoUrl(BundlesType), false,
            request => request with { Timeout = TimeSpan.FromSeconds(settings.DownloadTimeout) }, settings.CdnOverride);

    private async Promise<IBundleWrapper> Hold(string bundleName)
    {
        await CheckDiskSpaceForBundle(bundleName);
        return bundlesHolder.Hold(bundleName, await WaitBundleDownloading(bundleName));
    }

    private async Promise CheckDiskSpaceForBundle(string bundleName)
    {
        if (GetBundleSource(bundleName) == BundlesSource.Client) return;
        Promise newestInfo = WaitBundlesInfo();
        // What is there opens at once, whatever the server is doing.
        if (IsBundleDownloaded(bundleName)) return;
        await newestInfo;
        if (GetBundleSize(bundleName, onlyNonDownloaded: false) == 0) throw Log.TraceException(new BundleSizeNotFoundException(bundleName));
        CheckDiskSpace(GetBundleSize(bundleName, onlyNonDownloaded: true));
    }

    private void CheckDiskSpace(ulong neededBytes)
    {
        CheckDiskSpaceResult space = diskSpaceResolver.GetResult(neededBytes);
        if (!space.IsEnough) throw new CheckDiskSpaceException(space);
    }

    private async Promise<Bundle> WaitBundleDownloading(string bundleName)
    {
        BundlesSource source = GetBundleSource(bundleName);
        string url = infoProvider.GetBundleUrl(BundlesType, source, bundleName);
        Bundle bundle = source == BundlesSource.Client ? await LoadClientBundle(bundleName, url) : await LoadCdnBundle(bundleName, url);
        ChangeBundleProgress(bundleName, 1);
        return bundle;
    }

    private static async Promise<Bundle> LoadClientBundle(string bundleName, string path) =>
        await Assets.LoadFileAsync(path) ?? throw Log.TraceException(new BundleUnknownStreamingAssetsException(bundleName));

    private async Promise<Bundle> LoadCdnBundle(string bundleName, string relativeUrl)
    {
        AssetBundleInfo info = _infoStore.FindBundleInfo(bundleName) ?? throw Log.TraceException(new BundleNotFoundException(bundleName));
        if (info.Hash == 0) throw Log.TraceException(new BundleHashInvalidException(bundleName, info.Hash));
        string path = BundleCache.PathOf(bundleName, info.Hash);
        if (BundleCache.Has(bundleName, info.Hash) && await Assets.LoadFileAsync(path) is { } cached) return cached;
        await _downloader.Download(info, relativeUrl, progress => ChangeBundleProgress(bundleName, progress));
        return await Assets.LoadFileAsync(path) ?? throw Log.TraceException(new BundleIncorrectException(bundleName));
    }

    private void ChangeBundleProgress(string bundleName, float progress)
    {
        if (!_downloadingBundles.TryGetValue(bundleName, out DownloadingBundleInfo? download)) return;
        // A new request begins at 0 and always says so.
        if (progress > 0 && Math.Abs(progress - download.Progress) < SmallestProgress) return;
        download.Progress = progress;
        if (!download.Opts.BackgroundOpt) EventManager.Fire(new Loading_BundleProgressChange(bundleName, progress));
        ChangeBundleTagProgress(infoProvider.GetTagForBundle(bundleName));
    }

    private float GetBundleDownloadProgress(string bundleName) =>
        IsBundleDownloaded(bundleName) ? 1 : _downloadingBundles.GetOrDefault(bundleName)?.Progress ?? 0;
}
