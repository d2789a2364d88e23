namespace QN.Analytics;

/// <summary>Something that happened and is worth counting.</summary>
public interface IAnalyticsEvent
{
    string EventName { get; }

    IReadOnlyDictionary<string, object?> EventProperties { get; }
}
