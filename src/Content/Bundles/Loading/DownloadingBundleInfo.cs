namespace QN.Bundles.AssetBundles;

/// <summary>A download under way, shared by all who asked for the bundle.</summary>
internal sealed class DownloadingBundleInfo(DownloadingBundleOpts options)
{
    public Promise<IBundleWrapper> Promise { get; } = new();

    /// <summary>In the background only as long as nobody waits for it.</summary>
    public DownloadingBundleOpts Opts { get; set; } = options;

    public float Progress { get; set; }
}
