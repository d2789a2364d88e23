namespace QN.Analytics.Custom;

/// <summary>Says that all is well and sends nothing.</summary>
public sealed class EmptyEventLogger : IEventLogger
{
    public void LogEvents(IReadOnlyList<AnalyticsEventState> eventStates, Component context, Action<Guid, EventStatus> eventHandler)
    {
        foreach (AnalyticsEventState state in eventStates) eventHandler(state.Id, new EventStatus(EventStatusState.Success, -1, ""));
    }
}
