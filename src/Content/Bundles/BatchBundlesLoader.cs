using QN.Bundles.AssetBundles;

namespace QN.Bundles;

/// <summary>Downloads a set of bundles as one, when there is room for all of them. One set at a time.</summary>
public sealed class BatchBundlesLoader<TBundleTag>(IBundlesLoader<TBundleTag> bundlesLoader, DiskSpaceResolver diskSpaceResolver)
{
    private Batch? _batch;

    public bool IsDownloading => _batch != null;

    /// <summary>The bytes that had to be downloaded when the set was started.</summary>
    public ulong TotalSize => _batch?.TotalSize ?? 0;

    public bool IsEmpty => _batch is not { Progress.Count: > 0 };

    public async Promise Download(IReadOnlySet<string> bundleNames, DownloadingBundleOpts options = default)
    {
        if (IsDownloading) throw new DownloadAlreadyStartedException();
        _batch = new Batch(bundleNames.ToDictionary(name => name, _ => 0f), bundlesLoader.GetBundlesSize(bundleNames, onlyNonDownloaded: true));
        try
        {
            CheckDiskSpaceResult space = diskSpaceResolver.GetResult(_batch.TotalSize);
            if (!space.IsEnough) throw new CheckDiskSpaceException(space);
            await Promise.All(bundleNames.Select(name => bundlesLoader.DownloadBundle(name, options))).OnError(Log.TracePromiseException);
        }
        finally
        {
            _batch = null;
        }
    }

    /// <summary>Takes in what one bundle reports and answers how far the whole set is, from 0 to 1. Every bundle counts the same.</summary>
    public float UpdateProgress(Loading_BundleProgressChange change)
    {
        if (IsEmpty) return 1;
        Dictionary<string, float> progress = _batch!.Progress;
        if (progress.ContainsKey(change.BundleName)) progress[change.BundleName] = change.Progress;
        return progress.Values.Average();
    }

    private sealed record Batch(Dictionary<string, float> Progress, ulong TotalSize);
}
