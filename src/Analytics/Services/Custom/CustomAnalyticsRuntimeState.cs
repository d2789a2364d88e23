namespace QN.Analytics.Custom;

/// <summary>What the client knows for as long as the program runs.</summary>
public sealed class CustomAnalyticsRuntimeState
{
    public DateTimeOffset LastFlushTime { get; set; } = DateTimeOffset.UtcNow;

    public Dictionary<string, string?> UserProperties { get; } = [];

    /// <summary>Grows with every change that may make the player somebody else for the service.</summary>
    public int UserIdRevision { get; set; }

    public Guid SessionId { get; set; } = Guid.NewGuid();
}
