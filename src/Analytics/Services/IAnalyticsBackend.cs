namespace QN.Analytics;

/// <summary>A service that collects what players do.</summary>
public interface IAnalyticsBackend
{
    /// <param name="properties">May be added to: the next service gets them too.</param>
    /// <param name="correlationId">Says at all services that this was the same event.</param>
    void LogEvent(string name, Dictionary<string, object?>? properties, Guid correlationId);

    void SetUserProperty(string name, string value);
}
