namespace QN.Bundles;

/// <inheritdoc cref="DownloadingTagOpts"/>
public readonly record struct DownloadingBundleOpts(bool BackgroundOpt)
{
    public static DownloadingBundleOpts Default => default;

    public static DownloadingBundleOpts FromTagOpts(DownloadingTagOpts options) => new(options.BackgroundOpt);

    public DownloadingBundleOpts Background(bool flag) => this with { BackgroundOpt = flag };
}
