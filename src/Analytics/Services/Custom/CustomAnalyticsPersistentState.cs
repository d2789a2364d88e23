namespace QN.Analytics.Custom;

/// <summary>What the client remembers from one start to the next.</summary>
public sealed class CustomAnalyticsPersistentState
{
    /// <summary>UTC.</summary>
    public DateTime FirstSeen { get; set; } = DateTime.UtcNow;

    /// <summary>Given by the service. Null before its first answer.</summary>
    public Guid? UserId { get; set; }

    /// <summary>The last value of each property that says who the player is elsewhere.</summary>
    public Dictionary<string, string> PermanentUserProperties { get; set; } = [];

    /// <summary>One of them has changed since the service gave the id.</summary>
    public bool IsUserIdDirty { get; set; }

    public string? LastTrackedVersion { get; set; }
    public string? StartVersion { get; set; }

    /// <summary>Empty when the last session was ended.</summary>
    public Guid LastSessionId { get; set; }

    public int LastSessionIndex { get; set; }

    /// <summary>Empty after a success.</summary>
    public string? LastUploadError { get; set; }

    public int UserEventCounter { get; set; }
}
