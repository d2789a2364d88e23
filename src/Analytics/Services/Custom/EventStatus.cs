namespace QN.Analytics.Custom;

public enum EventStatusState
{
    None,
    Success,

    /// <summary>The service does not understand the event.</summary>
    ValidationFailed,

    ServerFailed,
    ConnectionFailed,
    UnknownFailed,
}

/// <param name="Error">Empty when something was answered.</param>
public readonly record struct EventStatus(EventStatusState State, long ResponseCode, string Error);
