namespace Tillory.Analytics;

/// <summary>The client of an analytics service on phones. It hears only what ads earn.</summary>
public interface IFirebaseSdk
{
    void LogEvent(string name, IReadOnlyDictionary<string, object> parameters);
}
