namespace QN.Analytics.Custom;

/// <summary>An event on its way to the service.</summary>
public sealed class AnalyticsEventState
{
    public Guid Id { get; init; }
    public string EventName { get; init; } = "";
    public Guid SessionId { get; init; }
    public Guid? UserId { get; init; }
    public DateTimeOffset EventTime { get; init; }
    public Dictionary<string, string?> UserProperties { get; init; } = [];
    public Dictionary<string, string> EventProperties { get; init; } = [];

    /// <summary>Failures that count against the limit.</summary>
    public int RetryCount { get; set; }

    public DateTimeOffset LastRequestTime { get; set; }
    public bool IsLastConnectionError { get; set; }
}
