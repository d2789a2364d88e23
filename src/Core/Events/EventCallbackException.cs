/*
 * Adds the event's name to the error that a callback threw, which stays available as inner
 * exception.
 */
namespace QN.Utils;

public sealed class EventCallbackException(string eventName, Exception innerException)
    : WrapperException($"Failed to call event callback for {eventName}", innerException);
