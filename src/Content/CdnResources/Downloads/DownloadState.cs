namespace QN.Utils.CdnResourcesDownloadSystem;

internal sealed class DownloadState(string url, string? resultFilePath)
{
    public string Url => url;

    /// <summary>Where the body goes; null keeps it in memory.</summary>
    public string? ResultFilePath => resultFilePath;

    public required DownloadIntervalSet Interval { get; set; }
    public required Func<DownloadResult, Task<DownloadProcessingStatus>> ParseResponseCallback { get; set; }

    /// <summary>Asked before each attempt whether the download is still wanted.</summary>
    public Func<bool>? NeedToStartDownloadChecker { get; set; }

    /// <summary>The attempt that is under way, or the last one.</summary>
    public Task ActiveRequest { get; set; } = Task.CompletedTask;

    public HttpExchange? Request { get; set; }

    /// <summary>In seconds.</summary>
    public double LeftTimeUntilNextRequest { get; set; }

    public bool IsCancelled { get; private set; }

    public void Cancel()
    {
        IsCancelled = true;
        Request?.Abort();
    }

    public void ResetDownloadTimer(DownloadProcessingStatus status) => LeftTimeUntilNextRequest = Interval.After(status).TotalSeconds;
}
