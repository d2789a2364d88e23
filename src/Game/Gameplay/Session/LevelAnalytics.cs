namespace Tillory.Analytics;

// Levels: how each one begins and ends. There are three kinds: those of the farms, those behind the last of them, and those of a road.
// Indices count from 0, the numbers that go out from 1. What all ends have in common is added by FarmAnalyticsManager.

/// <summary>The boosters with which a level begins.</summary>
/// <param name="Counts">Every kind that there is.</param>
/// <param name="Unlimited">Those that work for a time, however often they are used.</param>
public readonly record struct UsedBoosters(IReadOnlyDictionary<BoosterType, int> Counts, IReadOnlyCollection<BoosterType> Unlimited, int Total, int SpentSoft)
{
    /// <summary>Two entries for each kind: whether it works without end, and how many were used.</summary>
    public IEnumerable<(string, object?)> Describe(bool withPanicButton)
    {
        foreach ((BoosterType type, int count) in Counts)
        {
            if (type == BoosterType.PanicButton && !withPanicButton) continue;
            string name = FarmAnalyticsHelper.GetBoosterTypeString(type)!;
            bool isUnlimited = Unlimited.Contains(type);
            yield return ($"time_{name}_used", isUnlimited ? 1 : 0);
            yield return (name + "_used", isUnlimited ? 0 : count);
        }
    }
}

/// <summary>Where a level behind the last farm stands.</summary>
public readonly record struct EndlessPlace(int BlockIndex, int TotalFarmIndex, int LevelIndex, int TotalLevelIndex)
{
    public (string, object?)[] Numbers =>
        [("endless_event_farm_number", TotalFarmIndex + 1), ("endless_event_level_number", LevelIndex + 1), ("infinity_level_number", TotalLevelIndex + 1)];
}

public sealed class RegularLevelStarted(
    int farmIndex, LevelId level, LevelDifficultyGrade grade, int tries, bool isAdBoosterUsed, bool isRecommendedBoosterUsed, UsedBoosters boosters,
    float recommendedEfficiency, float recommendedMoney, string balance)
    : AnalyticsEvent("level_start",
        [("farm_number", farmIndex + 1), ("farm_name", level.FarmName), ("farm_level", level.LevelIndex + 1), ("level_number", level.GlobalIndex + 1),
            ("rank", $"{grade}"), ("attempt", tries), ("ad_boost_used", isAdBoosterUsed), ("recommended_pre_boost_used", isRecommendedBoosterUsed),
            ("recommend_upgrades_efficiency", recommendedEfficiency), ("recommend_upgrades_money", recommendedMoney),
            ("spent_boosts_in_soft", boosters.SpentSoft), ("balance", balance), .. boosters.Describe(withPanicButton: false),
            ("boosts_used", CountOwn(boosters, isAdBoosterUsed)), ("boost_pre_level_used", CountOwn(boosters, isAdBoosterUsed) > 0)])
{
    // The one that a film has brought is not the player's.
    private static int CountOwn(UsedBoosters boosters, bool isAdBoosterUsed) =>
        isAdBoosterUsed && boosters.Counts.GetValueOrDefault(BoosterType.PanicButton) == 1 ? boosters.Total - 1 : boosters.Total;
}

public sealed class LevelWon(int farmIndex, int levelIndex, float efficiency, float money, int softReceived, int recommendedUses)
    : AnalyticsEvent("level_won", ("farm_number", farmIndex + 1), ("farm_level", levelIndex + 1), ("upgrade_efficiency", efficiency), ("upgrade_money", money),
        ("soft_currency_received", softReceived), ("recommended_on_boost_used", recommendedUses));

public sealed class LevelLost(int farmIndex, int levelIndex, float efficiency, float money, int recommendedUses)
    : AnalyticsEvent("level_losed", ("farm_number", farmIndex + 1), ("farm_level", levelIndex + 1), ("upgrade_efficiency", efficiency),
        ("upgrade_money", money), ("recommended_on_boost_used", recommendedUses));

public sealed class LevelQuit(int farmIndex, int levelIndex, float efficiency, float money, int recommendedUses)
    : AnalyticsEvent("level_quit", ("farm_number", farmIndex + 1), ("farm_level", levelIndex + 1), ("upgrade_efficiency", efficiency),
        ("upgrade_money", money), ("recommended_on_boost_used", recommendedUses));

/// <summary>The game went to the background, from where it may never come back.</summary>
public sealed class LevelSuspended(int farmIndex, int levelIndex, string balance)
    : AnalyticsEvent("level_suspended", ("farm_number", farmIndex + 1), ("farm_level", levelIndex + 1), ("balance", balance));

public sealed class EndlessLevelStarted(
    int farmIndex, LevelId level, EndlessPlace place, int globalLevelIndex, int tries, bool isRecommendedBoosterUsed, UsedBoosters boosters, string balance)
    : AnalyticsEvent("endless_event_level_start",
        [("farm_number", farmIndex + 1), ("farm_name", level.FarmName), ("farm_level", level.LevelIndex + 1), ("level_block", place.BlockIndex),
            ("level_number", globalLevelIndex + 1), ("attempt", tries), ("recommended_pre_boost_used", isRecommendedBoosterUsed), .. place.Numbers,
            ("boost_pre_level_used", boosters.Total > 0), ("boosts_used", boosters.Total), ("spent_boosts_in_soft", boosters.SpentSoft), ("balance", balance),
            .. boosters.Describe(withPanicButton: false)]);

/// <summary>How a level behind the last farm ended.</summary>
public abstract class EndlessLevelFinished(
    string name, int farmIndex, int levelIndex, EndlessPlace place, float efficiency, float money, int recommendedUses)
    : AnalyticsEvent(name,
        [("farm_number", farmIndex + 1), ("farm_level", levelIndex + 1), ("level_block", place.BlockIndex), ("upgrade_efficiency", efficiency),
            ("upgrade_money", money), ("recommended_on_boost_used", recommendedUses), .. place.Numbers]);

public sealed class EndlessLevelWon : EndlessLevelFinished
{
    public EndlessLevelWon(int farmIndex, int levelIndex, EndlessPlace place, float efficiency, float money, int recommendedUses, int suns)
        : base("endless_event_level_won", farmIndex, levelIndex, place, efficiency, money, recommendedUses) => Add("suns_received", suns);
}

public sealed class EndlessLevelLost(int farmIndex, int levelIndex, EndlessPlace place, float efficiency, float money, int recommendedUses)
    : EndlessLevelFinished("endless_event_level_losed", farmIndex, levelIndex, place, efficiency, money, recommendedUses);

public sealed class EndlessLevelQuit(int farmIndex, int levelIndex, EndlessPlace place, float efficiency, float money, int recommendedUses)
    : EndlessLevelFinished("endless_event_level_quit", farmIndex, levelIndex, place, efficiency, money, recommendedUses);

public sealed class EndlessLevelSuspended(int farmIndex, int levelIndex, EndlessPlace place, string balance)
    : AnalyticsEvent("endless_event_level_suspended",
        [("farm_number", farmIndex + 1), ("farm_level", levelIndex + 1), ("level_block", place.BlockIndex), .. place.Numbers, ("balance", balance)]);

public sealed class EventLevelStarted(
    string? eventId, int eventTries, int levelIndex, int levelTries, string farmName, bool isRecommendedBoosterUsed, UsedBoosters boosters)
    : AnalyticsEvent("event_level_start",
        [("attempt", levelTries + 1), .. boosters.Describe(withPanicButton: true), ("boosts_used", boosters.Total),
            ("recommended_pre_boost_used", isRecommendedBoosterUsed), ("event_attempt", eventTries), ("event_id", eventId),
            ("event_type", Tillory.Analytics.EventName.StrikeEvent), ("level_number", levelIndex + 1), ("spent_boosts_in_soft", boosters.SpentSoft),
            ("farm_name", farmName)]);

/// <summary>How a level of a road ended.</summary>
public abstract class EventLevelFinished(string name, string? eventId, int eventTries) : AnalyticsEvent(name,
    ("event_attempt", eventTries), ("event_id", eventId), ("event_type", Tillory.Analytics.EventName.StrikeEvent));

public sealed class EventLevelWon(string? eventId, int eventTries) : EventLevelFinished("event_level_won", eventId, eventTries);

public sealed class EventLevelLost(string? eventId, int eventTries) : EventLevelFinished("event_level_losed", eventId, eventTries);

public sealed class EventLevelQuit(string? eventId, int eventTries) : EventLevelFinished("event_level_quit", eventId, eventTries);

public sealed class EventLevelSuspended(string? eventId, int eventTries) : EventLevelFinished("event_level_suspended", eventId, eventTries);
