namespace QN.Bundles.AssetBundles;

/// <summary>
/// Loads bundles without those that they need; that is what <see cref="DependentAssetBundleLoader{TBundleTag}"/> adds.
/// A bundle opens from this device, whether it came with the program or was downloaded once; only where it is neither, it is downloaded now.
/// Nobody waits for a newer version: <see cref="BringNewest"/> brings it.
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
    private readonly BundlesInfoStore _infoStore =
        new(settings, version, bundleName => infoProvider.GetBundleUrl(getBundlesType(), BundlesSource.Client, bundleName));

    private readonly BundleDownloader _downloader = new(settings, cdnUtility);

    private BundlesType _bundlesType;

    public BundlesType BundlesType
    {
        get => _bundlesType == BundlesType.None ? _bundlesType = getBundlesType() : _bundlesType;
        set => _bundlesType = value;
    }

    // Without a server every bundle is one of the client's own.
    private bool HasServer => settings.EnableRemoteBundles && _downloader.GetRelativeCdn(0).Length > 0;

    public Promise WaitBundlesInfo() => HasServer ? _infoStore.WaitBundlesInfo(RequestBundlesInfo, DownloadTable) : Promise.Resolved();

    public Promise WaitNewestBundlesInfo() => WaitNewerBundlesInfo(_infoStore.BundlesInfo);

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
        || _infoStore.FindBundleInfo(bundleName) is { } info && _infoStore.Local.FindFile(info) != null;

    public bool IsBundleCurrentDownloading(string bundleName) => _downloadingBundles.ContainsKey(bundleName);

    public bool IsDownloadingAnyBundles(bool onlyForeground) => GetDownloadingBundleCount(onlyForeground) > 0;

    public int GetDownloadingBundleCount(bool onlyForeground) => _downloadingBundles.Values.Count(download => !(onlyForeground && download.Opts.BackgroundOpt));

    public ulong GetBundleSize(string bundleName, bool onlyNonDownloaded) =>
        onlyNonDownloaded && IsBundleDownloaded(bundleName) ? 0 : FindBundleInfo(bundleName)?.Size ?? 0;

    public ulong GetBundlesSize(IReadOnlyCollection<string> bundleNames, bool onlyNonDownloaded) =>
        bundleNames.Aggregate(0ul, (sum, bundleName) => sum + GetBundleSize(bundleName, onlyNonDownloaded));

    public async Promise BringNewest(IReadOnlyCollection<string> bundleNames, Func<string, bool> canWait)
    {
        if (!HasServer) return;
        await WaitBundlesInfo();
        if (!_infoStore.CheckBundlesInfoLastUpdateTime && !_infoStore.HasServerNone)
            throw new IOException("The server has not sent its list of bundles.");
        string list = _infoStore.ServersList;
        while (FindMissing(bundleNames, canWait) is { Count: > 0 } missing)
        {
            CheckDiskSpace(missing.Aggregate(0ul, static (sum, info) => sum + info.Size));
            foreach (AssetBundleInfo info in missing)
            {
                await Frames.Until(() => !_downloader.IsBusy);
                await Download(info, static _ => { });
            }
        }
        // They are here for the next time. The configs that wait now came with the last ones.
        if (_infoStore.ServersList != list) throw new IOException("The makers have published other bundles meanwhile.");
        await _infoStore.NoteAllIsHere();
    }

    public bool UseNewest()
    {
        if (!_infoStore.UseNewest()) return false;
        Assets.Renew(bundleName => _infoStore.FindBundleInfo(bundleName) is { } info ? _infoStore.Local.FindFile(info) : null);
        return true;
    }

    /// <summary>All that a bundle needs, directly or through others. What is open may be older than what is wanted, and knows best itself.</summary>
    internal IReadOnlyList<string> GetNeeds(string bundleName)
    {
        List<string> found = [bundleName];
        for (int i = 0; i < found.Count; i++)
            found.AddRange([.. (Assets.Loaded(found[i])?.Dependencies ?? FindBundleInfo(found[i])?.Needs ?? []).Except(found)]);
        return found[1..];
    }

    /// <summary>Waits for the newest manifest, unless all of these are here with what they need: they open at once, whatever the server is doing.</summary>
    internal async Promise WaitBundlesInfoFor(IReadOnlyCollection<string> bundleNames)
    {
        _infoStore.Local.RefreshClientInfo();
        if (bundleNames.All(bundleName => GetBundleSource(bundleName) == BundlesSource.Client)) return;
        BundlesInfoHolder? known = _infoStore.BundlesInfo;
        if (bundleNames.All(bundleName => IsBundleDownloaded(bundleName) && GetNeeds(bundleName).All(IsBundleDownloaded))) return;
        await WaitBundlesInfo();
        if (_infoStore.CheckBundlesInfoLastUpdateTime && bundleNames.Any(bundleName => FindBundleInfo(bundleName) == null)) await WaitNewerBundlesInfo(known);
    }

    /// <summary>Each behind all that it needs: nothing new opens without what belongs to it.</summary>
    private List<AssetBundleInfo> FindMissing(IReadOnlyCollection<string> bundleNames, Func<string, bool> canWait)
    {
        LocalBundles local = _infoStore.Local;
        HashSet<string> left = [.. bundleNames];
        List<AssetBundleInfo> missing = [];
        foreach (string name in bundleNames)
            if (!canWait(name) || local.FindNewest(name) != null) Add(name);
        return missing;

        void Add(string name)
        {
            if (!left.Remove(name)) return;
            AssetBundleInfo info = _infoStore.BundlesInfo?.Find(name) ?? local.FindNewest(name) ?? throw new BundleNotFoundException(name);
            foreach (string need in info.Needs) Add(need);
            if (local.FindFile(info) == null) missing.Add(info);
        }
    }

    private BundlesSource GetBundleSource(string bundleName) => HasServer ? infoProvider.GetBundleSource(bundleName) : BundlesSource.Client;

    private AssetBundleInfo? FindBundleInfo(string bundleName) =>
        GetBundleSource(bundleName) == BundlesSource.Client ? _infoStore.Local.FindClientInfo(bundleName) : _infoStore.FindBundleInfo(bundleName);

    /// <summary>The makers have published others since this manifest came.</summary>
    private Promise WaitNewerBundlesInfo(BundlesInfoHolder? known)
    {
        _infoStore.Expire(known);
        return WaitBundlesInfo();
    }

    // A server that is silent must not hold up the game for ever.
    private Promise<WebResponse> RequestBundlesInfo() =>
        cdnRequest.Get(infoProvider.GetBundlesInfoUrl(BundlesType), false,
            request => request with { Timeout = TimeSpan.FromSeconds(settings.DownloadTimeout) }, settings.CdnOverride);

    private Promise DownloadTable(AssetBundleInfo info) =>
        _downloader.Download(info, infoProvider.GetBundleUrl(BundlesType, BundlesSource.CDN, info.Name), static _ => { });

    private async Promise<IBundleWrapper> Hold(string bundleName)
    {
        await CheckDiskSpaceForBundle(bundleName);
        return bundlesHolder.Hold(bundleName, await WaitBundleDownloading(bundleName));
    }

    private async Promise CheckDiskSpaceForBundle(string bundleName)
    {
        if (IsBundleDownloaded(bundleName)) return;
        await WaitBundlesInfoFor([bundleName]);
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
        Bundle bundle = source == BundlesSource.Client ? await LoadClientBundle(bundleName, url) : await LoadCdnBundle(bundleName);
        ChangeBundleProgress(bundleName, 1);
        return bundle;
    }

    private static async Promise<Bundle> LoadClientBundle(string bundleName, string path) =>
        await Assets.LoadFileAsync(path) ?? throw Log.TraceException(new BundleUnknownStreamingAssetsException(bundleName));

    private async Promise<Bundle> LoadCdnBundle(string bundleName)
    {
        AssetBundleInfo info = _infoStore.FindBundleInfo(bundleName) ?? throw Log.TraceException(new BundleNotFoundException(bundleName));
        if (info.Hash == 0) throw Log.TraceException(new BundleHashInvalidException(bundleName, info.Hash));
        if (_infoStore.Local.FindFile(info) is { } file && await Assets.LoadFileAsync(file) is { } here) return here;
        info = await Download(info, progress => ChangeBundleProgress(bundleName, progress));
        return await Assets.LoadFileAsync(BundleCache.PathOf(bundleName, info.Hash)) ?? throw Log.TraceException(new BundleIncorrectException(bundleName));
    }

    /// <summary>Answers what has come. A wrong file is asked for once more: it was damaged on its way, or the makers have published another one since.</summary>
    private async Promise<AssetBundleInfo> Download(AssetBundleInfo info, Action<float> onProgress)
    {
        BundlesInfoHolder? known = _infoStore.BundlesInfo;
        string url = infoProvider.GetBundleUrl(BundlesType, BundlesSource.CDN, info.Name);
        try
        {
            await _downloader.Download(info, url, onProgress);
        }
        catch (BundleIncorrectException)
        {
            await WaitNewerBundlesInfo(known);
            info = _infoStore.BundlesInfo?.Find(info.Name) ?? info;
            await _downloader.Download(info, url, onProgress);
        }
        // An older one that comes late replaces nothing.
        if (_infoStore.FindBundleInfo(info.Name)?.Hash == info.Hash) Frames.Beside(() => BundleCache.Clear(info.Name, except: info.Hash)).Forget();
        return info;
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
