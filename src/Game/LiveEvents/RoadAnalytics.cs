using System.Globalization;

namespace Tillory.Analytics;

// Roads of levels to be won in a row.

/// <summary>Kinds of live events.</summary>
public enum EventName
{
    StrikeEvent = 1,
}

public sealed class EventStarted(string id, EventName type, DateTime start)
    : AnalyticsEvent("event_start", ("event_id", id), ("event_type", type), ("start_date", ToText(start)))
{
    internal static string ToText(DateTime start) => start.ToString(CultureInfo.InvariantCulture);
}

public sealed class EventWon(string id, EventName type, DateTime start, int tries) : AnalyticsEvent("event_won",
    ("event_id", id), ("event_type", type), ("start_date", EventStarted.ToText(start)), ("event_attempt", tries));

/// <param name="closeness">How much of the road was behind the player, in percent.</param>
public sealed class EventLost(string id, EventName type, DateTime start, int closeness, int maxLevelIndex, int tries) : AnalyticsEvent("event_losed",
    ("event_id", id), ("event_type", type), ("start_date", EventStarted.ToText(start)), ("event_attempt", tries), ("max_event_level", maxLevelIndex + 1),
    ("closeness", closeness));
