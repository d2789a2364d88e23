using QN.Bundles.Exceptions;
using QN.Utils;
using QN.Utils.Logger;
using Tillory.Engine;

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
        download.Then(wrapper => callback(wrapper, "", 0));
        download.OnError(error => TellError(error, (message, size) => callback(null, message, size)));
    }

    public static void DownloadTagWithCallback<TBundleTag>(this IBundlesLoader<TBundleTag> loader, TBundleTag tag, Action<string, ulong> callback) =>
        TellEnd(loader.DownloadTag(tag), callback);

    public static void DownloadTagsWithCallback<TBundleTag>(this IBundlesLoader<TBundleTag> loader, IReadOnlyList<TBundleTag> tags, Action<string, ulong> callback) =>
        TellEnd(loader.DownloadTags(tags), callback);

    private static void TellEnd(Promise download, Action<string, ulong> callback)
    {
        download.Then(() => callback("", 0));
        download.OnError(error => TellError(error, callback));
    }

    private static void TellError(Exception error, Action<string, ulong> callback)
    {
        Log.TraceException(error);
        callback(error.Message, error is CheckDiskSpaceException full ? Math.Max(1, FileUtils.ConvertToMbStrict(full.Result.NeededBytes)) : 0);
    }
}
