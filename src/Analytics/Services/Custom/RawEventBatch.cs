namespace QN.Analytics.Custom;

// What travels between the client and the service. The names and their order are the service's.

public sealed record RawEventBatchRequest(string AppId, string ApiKey, IReadOnlyList<RawEventRequest> Events)
{
    public override string ToString() => $"{Events.Count} events";
}

public sealed record RawEventRequest(
    Guid Id, string EventName, int Version, Guid SessionId, Guid? UserId, bool IsUserIdDirty, int UserIdRevision, DateTimeOffset ClientEventTime,
    DateTimeOffset ClientUploadTime, Dictionary<string, string> EventProperties, Dictionary<string, string?> UserProperties);

/// <param name="UserIds">Who the players of sessions are for the service.</param>
/// <param name="Results">By the ids of the events.</param>
public sealed record RawEventBatchResponse(Dictionary<Guid, Guid>? UserIds = null, Dictionary<string, RawEventResponse?>? Results = null);

public sealed record RawEventResponse(bool Success = false, List<ValidationFailure>? ValidationErrors = null);

/// <summary>Only counted.</summary>
public sealed record ValidationFailure;
