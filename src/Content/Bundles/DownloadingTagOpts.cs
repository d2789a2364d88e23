namespace QN.Bundles;

/// <param name="BackgroundOpt">Nobody waits for it: its progress is not announced.</param>
public readonly record struct DownloadingTagOpts(bool BackgroundOpt)
{
    public static DownloadingTagOpts Default => default;

    public DownloadingTagOpts Background(bool flag) => this with { BackgroundOpt = flag };
}
