namespace Tillory.Service;

/// <summary>
/// Collects the bundles that a scene, and everybody who gets ready for it, asks for; <see cref="Download"/> then fetches them together.
/// Whoever is given this in place of the real loader need not know.
/// </summary>
public sealed class BatchBundlesLoaderAdapter(
    IBundlesLoader<BundleTag> bundlesLoader, IBundleInfoProvider<BundleTag> bundleInfoProvider, DiskSpaceResolver spaceResolver) : IBundlesLoader<BundleTag>
{
    private Batch _batch = new();

    public bool IsDownloading => _batch.IsDownloading;

    public IReadOnlyCollection<string> BundlesToDownload => _batch.Queue.Keys;

    /// <summary>The bytes that the running batch had to download when it began.</summary>
    public ulong TotalSize => _batch.TotalSize;

    /// <summary>How far the running batch is, from 0 to 1. Every bundle counts the same.</summary>
    public float Progress => IsDownloading && _batch.Progress.Count > 0 ? _batch.Progress.Values.Average() : 1;

    public BundlesType BundlesType
    {
        get => bundlesLoader.BundlesType;
        set => bundlesLoader.BundlesType = value;
    }

    public Promise<IBundleWrapper[]> DownloadBundles(IEnumerable<string> bundleNames) => Promise.All(bundleNames.Select(name => DownloadBundle(name)));

    /// <summary>
    /// Fetches all that was asked for, and ends when that is here which somebody cannot do without. Rejected as soon as one of these fails; the others go on.
    /// </summary>
    public async Promise Download()
    {
        Batch batch = _batch;
        try
        {
            Begin(batch);
            foreach ((string name, Promise<IBundleWrapper> request) in batch.Queue)
                request.Follow(bundlesLoader.DownloadBundle(name).OnError(Log.TracePromiseException));
            await Promise.All(batch.Queue.Where(entry => batch.Needed.Contains(entry.Key)).Select(static entry => entry.Value));
        }
        finally
        {
            if (_batch == batch) _batch = new Batch();
        }
    }

    /// <summary>Takes in what one bundle reports and answers how far the whole batch is.</summary>
    public float UpdateProgress(Loading_BundleProgressChange change)
    {
        if (IsDownloading && _batch.Progress.ContainsKey(change.BundleName)) _batch.Progress[change.BundleName] = change.Progress;
        return Progress;
    }

    /// <param name="options">The scene opens without what is only wanted in the background, when that cannot be had.</param>
    public Promise<IBundleWrapper> DownloadBundle(string bundleName, DownloadingBundleOpts options = default)
    {
        if (bundlesLoader.IsBundleDownloaded(bundleName)) return bundlesLoader.DownloadBundle(bundleName, options);
        if (!options.BackgroundOpt) _batch.Needed.Add(bundleName);
        if (_batch.Queue.TryGetValue(bundleName, out Promise<IBundleWrapper>? promise)) return promise;
        // The running batch is closed: whoever comes late is served at once.
        if (IsDownloading) return bundlesLoader.DownloadBundle(bundleName, options);
        _batch.Progress[bundleName] = 0;
        return _batch.Queue[bundleName] = new Promise<IBundleWrapper>();
    }

    public Promise DownloadTag(BundleTag tag, DownloadingTagOpts options = default) =>
        Promise.All(bundleInfoProvider.GetBundlesForTag(tag).Select(PromiseBase (name) => DownloadBundle(name)));

    public Promise DownloadTags(IReadOnlyList<BundleTag> tags, DownloadingTagOpts options = default) => Promise.All(tags.Select(tag => DownloadTag(tag)));

    public void UnloadBundle(string bundleName) => bundlesLoader.UnloadBundle(bundleName);

    public void UnloadBundles() => bundlesLoader.UnloadBundles();

    public bool IsTagDownloaded(BundleTag tag) => bundlesLoader.IsTagDownloaded(tag);

    public bool IsTagCurrentDownloading(BundleTag tag) => bundlesLoader.IsTagCurrentDownloading(tag);

    public bool IsDownloadingAnyTags(bool onlyForeground) => bundlesLoader.IsDownloadingAnyTags(onlyForeground);

    public int GetDownloadingTagCount(bool onlyForeground) => bundlesLoader.GetDownloadingTagCount(onlyForeground);

    public bool IsBundleDownloaded(string bundleName) => bundlesLoader.IsBundleDownloaded(bundleName);

    public bool IsBundleCurrentDownloading(string bundleName) => bundlesLoader.IsBundleCurrentDownloading(bundleName);

    public bool IsDownloadingAnyBundles(bool onlyForeground) => bundlesLoader.IsDownloadingAnyBundles(onlyForeground);

    public int GetDownloadingBundleCount(bool onlyForeground) => bundlesLoader.GetDownloadingBundleCount(onlyForeground);

    public ulong GetTagSize(BundleTag tag, bool onlyNonDownloaded) => bundlesLoader.GetTagSize(tag, onlyNonDownloaded);

    public ulong GetBundleSize(string bundleName, bool onlyNonDownloaded) => bundlesLoader.GetBundleSize(bundleName, onlyNonDownloaded);

    public ulong GetBundlesSize(IReadOnlyCollection<string> bundleNames, bool onlyNonDownloaded) =>
        bundlesLoader.GetBundlesSize(bundleNames, onlyNonDownloaded);

    public bool UseNewest() => bundlesLoader.UseNewest();

    public Promise BringNewest(IReadOnlyCollection<string> bundleNames, Func<string, bool> canWait) => bundlesLoader.BringNewest(bundleNames, canWait);

    public Promise WaitBundlesInfo() => bundlesLoader.WaitBundlesInfo();

    public Promise WaitNewestBundlesInfo() => bundlesLoader.WaitNewestBundlesInfo();

    private void Begin(Batch batch)
    {
        try
        {
            if (batch.IsDownloading) throw new DownloadAlreadyStartedException();
            // The others look for room themselves, and nobody waits for them.
            ulong size = bundlesLoader.GetBundlesSize(batch.Needed, onlyNonDownloaded: true);
            CheckDiskSpaceResult space = spaceResolver.GetResult(size);
            if (!space.IsEnough) throw new CheckDiskSpaceException(space);
            batch.TotalSize = size;
            batch.IsDownloading = true;
        }
        catch (Exception exception)
        {
            foreach (Promise<IBundleWrapper> promise in batch.Queue.Values)
                if (promise.IsPending) promise.Reject(exception);
            throw;
        }
    }

    private sealed class Batch
    {
        public Dictionary<string, Promise<IBundleWrapper>> Queue { get; } = [];
        public HashSet<string> Needed { get; } = [];
        public Dictionary<string, float> Progress { get; } = [];
        public ulong TotalSize { get; set; }
        public bool IsDownloading { get; set; }
    }
}
