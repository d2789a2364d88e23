using System.Globalization;
using QN.Utils.Logger;

namespace QN.Analytics;

/// <summary>The one place to tell analytics something. Never throws: no service is worth the game.</summary>
public sealed class AnalyticsFacade
{
    private static readonly Dictionary<string, object?> NoProperties = [];

    /// <summary>Each gets everything. Without any, analytics are off.</summary>
    public List<IAnalyticsBackend> Backends { get; } = [];

    public void LogEvent(IAnalyticsEvent value) => LogEvent(value.EventName, value.EventProperties);

    public void LogEvent(string name, IReadOnlyDictionary<string, object?>? properties = null) =>
        Tell(backend => backend.LogEvent(name, properties ?? NoProperties));

    /// <summary>What is known of the player from now on. Values go out as text; a missing one is empty.</summary>
    public void SetUserProperty(string name, object? value)
    {
        string text = Convert.ToString(value, CultureInfo.InvariantCulture) ?? "";
        Tell(backend => backend.SetUserProperty(name, text));
    }

    private void Tell(Action<IAnalyticsBackend> action)
    {
        foreach (IAnalyticsBackend backend in Backends)
        {
            try
            {
                action(backend);
            }
            catch (Exception exception)
            {
                Log.TraceException(exception);
            }
        }
    }
}
