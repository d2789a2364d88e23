namespace QN.Analytics;

/// <summary>A service that collects what players do.</summary>
public interface IAnalyticsBackend
{
    void LogEvent(string name, IReadOnlyDictionary<string, object?> properties);

    void SetUserProperty(string name, string value);
}
