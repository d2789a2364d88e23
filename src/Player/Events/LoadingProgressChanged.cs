namespace Tillory.Events;

/// <param name="NormalizedProgress">From 0 to 1.</param>
/// <param name="DownloadSize">In bytes; 0 when there is nothing to download.</param>
public readonly record struct LoadingProgressChanged(float NormalizedProgress, ulong DownloadSize);
