namespace QN.Analytics.Custom;

/// <summary>Brings events to the service.</summary>
public interface IEventLogger
{
    /// <param name="context">The requests run on it.</param>
    /// <param name="eventHandler">Told of each event at most once how it went. One that it is never told of waits for the next start.</param>
    void LogEvents(IReadOnlyList<AnalyticsEventState> eventStates, Component context, Action<Guid, EventStatus> eventHandler);
}
