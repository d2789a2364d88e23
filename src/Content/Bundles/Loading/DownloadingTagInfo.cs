namespace QN.Bundles.AssetBundles;

/// <inheritdoc cref="DownloadingBundleInfo"/>
internal sealed class DownloadingTagInfo(DownloadingTagOpts options)
{
    public Promise Promise { get; } = new();

    public DownloadingTagOpts Opts { get; set; } = options;
}
