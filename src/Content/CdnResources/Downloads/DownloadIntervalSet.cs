namespace QN.Utils.CdnResourcesDownloadSystem;

/// <summary>How long a download waits after an attempt.</summary>
public sealed record DownloadIntervalSet
{
    public static DownloadIntervalSet Default => new();

    public TimeSpan FailedInterval { get; init; } = TimeSpan.FromSeconds(60);
    public TimeSpan SuccessInterval { get; init; } = TimeSpan.FromSeconds(300);
    public TimeSpan NoInternetInterval { get; init; } = TimeSpan.FromSeconds(10);

    public TimeSpan After(DownloadProcessingStatus status) => status switch
    {
        DownloadProcessingStatus.Success => SuccessInterval,
        DownloadProcessingStatus.NoInternet => NoInternetInterval,
        _ => FailedInterval,
    };
}
