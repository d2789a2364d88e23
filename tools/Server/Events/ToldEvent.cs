namespace Tillory.Server.Events;

/// <summary>An event as a game has sent it. What the server does not need is not kept.</summary>
public sealed record ToldEvent(
    Guid Id, string EventName, Guid SessionId, DateTimeOffset ClientEventTime, Dictionary<string, string?> EventProperties,
    Dictionary<string, string?> UserProperties);
