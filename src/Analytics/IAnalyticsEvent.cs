namespace QN.Analytics;

/// <summary>Something that happened and is worth counting.</summary>
public interface IAnalyticsEvent
{
    string EventName { get; }

    /// <summary>The same ones each time, in the order in which they go out. Whoever sends them adds their own. Null for none.</summary>
    Dictionary<string, object?>? EventProperties { get; }
}
