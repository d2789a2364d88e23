namespace QN.Bundles.AssetBundles;

public sealed partial class AssetBundleLoader<TBundleTag>
{
    private readonly Dictionary<TBundleTag, DownloadingTagInfo> _downloadingTags = [];

    public Promise DownloadTag(TBundleTag tag, DownloadingTagOpts options = default)
    {
        TryFireStartEvent([tag], options);
        if (_downloadingTags.TryGetValue(tag, out DownloadingTagInfo? running))
        {
            if (!options.BackgroundOpt) running.Opts = options;
            return running.Promise;
        }
        if (IsTagDownloaded(tag))
        {
            if (!options.BackgroundOpt)
            {
                EventManager.Fire(new Loading_TagProgressChange<TBundleTag>(tag, 1));
                EventManager.Fire(new Loading_TagFinish<TBundleTag>(tag, ""));
            }
            return Promise.Resolved();
        }
        var download = new DownloadingTagInfo(options);
        _downloadingTags.Add(tag, download);
        Promise bundles = DownloadBundles(tag, options);
        bundles.WhenSettled(() =>
        {
            _downloadingTags.Remove(tag);
            EventManager.Fire(new Loading_TagFinish<TBundleTag>(tag, bundles.Error?.Message ?? ""));
        });
        download.Promise.Follow(bundles);
        return download.Promise;
    }

    public async Promise DownloadTags(IReadOnlyList<TBundleTag> tags, DownloadingTagOpts options = default)
    {
        TryFireStartEvent(tags, options);
        TBundleTag[] wanted = [.. tags];
        await WaitBundlesInfoFor([.. wanted.SelectMany(infoProvider.GetBundlesForTag)]);
        CheckDiskSpace(wanted.Where(tag => !IsTagDownloaded(tag)).Aggregate(0ul, (sum, tag) => sum + GetTagSize(tag, onlyNonDownloaded: false)));
        foreach (TBundleTag tag in wanted) await DownloadTag(tag, options);
    }

    public bool IsTagDownloaded(TBundleTag tag) => !IsTagCurrentDownloading(tag) && infoProvider.GetBundlesForTag(tag).All(IsBundleDownloaded);

    public bool IsTagCurrentDownloading(TBundleTag tag) => _downloadingTags.ContainsKey(tag);

    public bool IsDownloadingAnyTags(bool onlyForeground) => GetDownloadingTagCount(onlyForeground) > 0;

    public int GetDownloadingTagCount(bool onlyForeground) => _downloadingTags.Values.Count(download => !(onlyForeground && download.Opts.BackgroundOpt));

    public ulong GetTagSize(TBundleTag tag, bool onlyNonDownloaded) => GetBundlesSize(infoProvider.GetBundlesForTag(tag), onlyNonDownloaded);

    private void TryFireStartEvent(IReadOnlyList<TBundleTag> tags, DownloadingTagOpts options)
    {
        if (!options.BackgroundOpt && !tags.All(IsTagDownloaded)) EventManager.Fire(new Loading_Started<TBundleTag>(tags));
    }

    private async Promise DownloadBundles(TBundleTag tag, DownloadingTagOpts options)
    {
        await CheckDiskSpaceForTag(tag);
        IReadOnlyList<string> bundleNames = infoProvider.GetBundlesForTag(tag);
        if (settings.EnableParallelTagDownload) await Promise.All(bundleNames.Select(bundleName => DownloadBundle(bundleName)));
        else foreach (string bundleName in bundleNames) await DownloadBundle(bundleName, DownloadingBundleOpts.FromTagOpts(options));
    }

    private async Promise CheckDiskSpaceForTag(TBundleTag tag)
    {
        await WaitBundlesInfoFor(infoProvider.GetBundlesForTag(tag));
        ulong size = GetTagSize(tag, onlyNonDownloaded: false);
        if (size == 0) throw Log.TraceException(new BundleTagSizeNotFoundException($"{tag}"));
        CheckDiskSpace(size);
    }

    private void ChangeBundleTagProgress(TBundleTag tag)
    {
        if (!_downloadingTags.TryGetValue(tag, out DownloadingTagInfo? download) || download.Opts.BackgroundOpt) return;
        IReadOnlyList<string> bundleNames = infoProvider.GetBundlesForTag(tag);
        if (bundleNames.Count > 0) EventManager.Fire(new Loading_TagProgressChange<TBundleTag>(tag, bundleNames.Average(GetBundleDownloadProgress)));
    }
}
