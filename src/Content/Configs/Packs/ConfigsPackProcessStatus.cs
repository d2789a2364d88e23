namespace QN.Configs;

public enum ConfigsPackProcessStatus
{
    Downloading = 0,
    DownloadFailed = 1,

    /// <summary>To be unpacked by the worker.</summary>
    ArchiveReady = 2,
    UnpackFailed = 3,

    /// <summary>By the worker.</summary>
    Parsing = 4,
    ParsingFailed = 5,

    /// <summary>The main thread has to fetch the schemas.</summary>
    PrepareForProcessing = 6,

    /// <summary>To be checked by the worker.</summary>
    Processing = 7,
    ProcessingFailed = 8,

    /// <summary>To be read into config objects by the worker.</summary>
    Loading = 9,
    LoadingFailed = 10,

    /// <summary>The main thread has to name the folder.</summary>
    PrepareForFinish = 11,
    Finished = 12,
}
