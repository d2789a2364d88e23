namespace QN.Bundles;

/// <summary>
/// The loader's downloads for those who want a call instead of a promise: with an empty message on success, else with the error's
/// and, when the disk is too full, the size of the download in whole MiB.
/// </summary>
public static class BundlesLoaderCallbacks
{
    public static void DownloadBundle<TBundleTag>(this IBundlesLoader<TBundleTag> loader, string bundleName, Action<IBundleWrapper?, string, ulong> callback)
    {
        Promise<IBundleWrapper> download = loader.DownloadBundle(bundleName);
        TellEnd(download, (message, size) => callback(download.Error == null ? download.Value : null, message, size));
    }

    public static void DownloadTagWithCallback<TBundleTag>(this IBundlesLoader<TBundleTag> loader, TBundleTag tag, Action<string, ulong> callback) =>
        TellEnd(loader.DownloadTag(tag), callback);

    public static void DownloadTagsWithCallback<TBundleTag>(this IBundlesLoader<TBundleTag> loader,
        IReadOnlyList<TBundleTag> tags, Action<string, ulong> callback) =>
        TellEnd(loader.DownloadTags(tags), callback);

    private static void TellEnd(PromiseBase download, Action<string, ulong> callback) => download.WhenSettled(() =>
    {
        Log.TraceException(download.Error);
        callback(download.Error?.Message ?? "",
            download.Error is CheckDiskSpaceException full ? Math.Max(1, FileUtils.ConvertToMbStrict(full.Result.NeededBytes)) : 0);
    });
}
