namespace Tillory.Analytics;

// What the game waits for.

/// <param name="downloadType">"bundle", "config" or "saves".</param>
public sealed class DownloadExceptionThrown(string downloadType, Exception exception)
    : AnalyticsEvent("download_exception", ("download_type", downloadType), ("exception", exception.ToString()));

/// <summary>How long the steps of something took.</summary>
public sealed class TimeAnalyticsEvent(IReadOnlyDictionary<string, object?> times)
    : AnalyticsEvent("TimeAnalytics", times.Select(static time => (time.Key, time.Value)));
