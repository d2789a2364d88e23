namespace QN.Utils.CdnResourcesDownloadSystem;

/// <param name="Request">The finished request; it holds the body unless that went into a file.</param>
/// <param name="ResultFilePath">That file, or null.</param>
public readonly record struct DownloadResult(HttpExchange Request, string? ResultFilePath);
