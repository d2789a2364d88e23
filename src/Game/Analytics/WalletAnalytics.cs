using System.Globalization;

namespace Tillory.Analytics;

// Coins, boosters and lives. A source says what something was given for; it is not interpreted here.

public sealed class SoftReceived(int count, string source) : AnalyticsEvent("soft_received", ("count", count), ("source", source));

public sealed class SoftSpent(int count, string source) : AnalyticsEvent("spend_soft", ("count", count), ("reason", source));

public sealed class BoosterPurchased(string boosterType, int count, int price)
    : AnalyticsEvent("booster_purchase", ("booster_type", boosterType), ("count", count), ("price_soft", price))
{
    public BoosterPurchased(BoosterType type, int count, int price) : this(ToText(type), count, price) { }

    public BoosterPurchased(LoseBoosterType type, int count, int price) : this(FarmAnalyticsHelper.GetLoseBoosterTypeString(type) ?? "", count, price) { }

    internal static string ToText(BoosterType type) => type.ConvertToString().ToLowerInvariant();
}

/// <param name="eventId">The road that it was won on. Null for none.</param>
public sealed class BoosterReceived(BoosterType type, int count, string source, string? eventId)
    : AnalyticsEvent("booster_received", [("booster_type", BoosterPurchased.ToText(type)), ("count", count), ("source", source), .. OfRoad(eventId)])
{
    internal static IEnumerable<(string, object?)> OfRoad(string? eventId) => string.IsNullOrEmpty(eventId) ? [] : [("event_id", eventId)];
}

/// <inheritdoc cref="BoosterReceived"/>
public sealed class UnlimitedBoosterReceived(BoosterType type, int minutes, string source, string? eventId) : AnalyticsEvent("time_booster_received",
    [("booster_type", "time_boost_" + BoosterPurchased.ToText(type)), ("time_added", minutes), ("source", source), .. BoosterReceived.OfRoad(eventId)]);

public sealed class LivesPurchased(int count, int price) : AnalyticsEvent("lives_purchase", ("count", count), ("price", price));

public sealed class LivesReceived(int count, string source) : AnalyticsEvent("lives_received", ("count", count), ("source", source));

public sealed class UnlimitedLivesReceived(TimeSpan duration, string source)
    : AnalyticsEvent("unlimited_lives_received", ("count", (int)Math.Round((double)(float)duration.TotalMinutes)), ("source", source));

/// <summary>The player wanted to begin a level, and had no life left for it.</summary>
public sealed class NoLives(int count) : AnalyticsEvent("no_lives", ("count", count));

/// <summary>Defined, and given out by nothing yet.</summary>
public sealed class DailyRewardReceived(int day) : AnalyticsEvent("daily_gift_received", ("type", day.ToString(CultureInfo.InvariantCulture)));
