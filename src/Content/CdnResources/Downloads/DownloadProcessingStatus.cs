namespace QN.Utils.CdnResourcesDownloadSystem;

/// <summary>How an attempt went. It decides when the next one comes.</summary>
public enum DownloadProcessingStatus
{
    Success = 0,
    NoInternet = 1,
    Fail = 2,
}
