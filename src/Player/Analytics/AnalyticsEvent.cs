namespace Tillory.Analytics;

/// <summary>
/// Something that the makers want to know. Whoever sees it happen says so, and need not know who listens:
/// <c>EventManager.Fire&lt;IAnalyticsEvent&gt;(new HelpButtonClicked())</c>.
/// The names are those that the services store, and so is the order.
/// </summary>
public abstract class AnalyticsEvent(string name, params IEnumerable<(string Name, object? Value)> properties) : IAnalyticsEvent
{
    public string EventName => name;

    public Dictionary<string, object?> EventProperties { get; } = properties.ToDictionary(static property => property.Name, static property => property.Value);

    Dictionary<string, object?>? IAnalyticsEvent.EventProperties => EventProperties;

    /// <summary>For what is known only when the event is told.</summary>
    public void Add(string property, object? value) => EventProperties.Add(property, value);
}
