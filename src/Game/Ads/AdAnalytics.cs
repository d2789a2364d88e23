/*
 * Builds the analytics events for ads: interstitials, rewarded videos and whatever the ad system
 * reports by itself. Each event is a name with a list of properties, to which the ad service's own
 * impression data is added. The static Enrich methods fill a dictionary given by the caller, so
 * other events can carry the same properties.
 */
namespace Tillory.Analytics;

// Films and pictures, where the game's own ad system does not count them by itself.

/// <param name="impression">What the service says of the film. It may not use our names.</param>
public sealed class AdInterstitial(int dailyWatchedCount, IReadOnlyDictionary<string, object?>? impression, bool isFake) : AnalyticsEvent("ad_interstitial",
    [("type", "interstitial"), ("fake", isFake), ("daily_watched_count", dailyWatchedCount),
        .. (impression ?? new Dictionary<string, object?>()).Select(static entry => (entry.Key, entry.Value))]);

public sealed class AdRewardedVideo : AnalyticsEvent
{
    /// <summary>
    /// Holds the boosters of BoosterTypes.PreGame only; a reward of another type is left out of the
    /// event without a word.
    /// </summary>
    private static readonly Dictionary<BoosterType, string> BoosterTypeConverter =
        BoosterTypes.PreGame.ToDictionary(static type => type, static type => FarmAnalyticsHelper.GetBoosterTypeString(type) + "_added");

    private static readonly Dictionary<LoseBoosterType, string> LoseBoosterTypeConverter = new()
    {
        [LoseBoosterType.Customers] = "boost_additional_visitors_added",
        [LoseBoosterType.Time] = "boost_additional_time_added",
        [LoseBoosterType.SecondChance] = "boost_second_chance_added",
    };

    public AdRewardedVideo(
        string source, int dailyWatchedCount, AdvertisementWatchContext? context, IReadOnlyDictionary<string, object?>? impression, bool isFake)
        : base("ad_rewarded_video", ("type", "rewarded_video"), ("fake", isFake), ("ad_placement", source), ("daily_watched_count", dailyWatchedCount))
    {
        // The context goes in before the impression, and TryAdd keeps what is already there, so
        // the service's data can't overwrite our own properties.
        EnrichAdWatchContextData(EventProperties, context);
        foreach ((string name, object? value) in impression ?? new Dictionary<string, object?>()) EventProperties.TryAdd(name, value);
    }

    /// <summary>Says what the film was watched for.</summary>
    public static void EnrichAdWatchContextData(Dictionary<string, object?> properties, AdvertisementWatchContext? context)
    {
        // Soft currency and lives are written even when they are zero, boosters only from an
        // amount of 1. Add throws on a name that is already present, so the dictionary must not
        // hold these names yet, nor may one booster type come twice.
        if (context?.RewardInfo is { } reward)
        {
            properties.Add("soft_added", reward.Soft);
            properties.Add("lives_added", reward.Lives);
            foreach (RewardBoosterInfo booster in reward.Boosters)
                if (booster.Amount >= 1 && BoosterTypeConverter.TryGetValue(booster.BoosterType, out string? name)) properties.Add(name, booster.Amount);
        }
        foreach ((LoseBoosterType type, float amount) in context?.LoseBoosters ?? new Dictionary<LoseBoosterType, float>())
            if (amount > 0 && LoseBoosterTypeConverter.TryGetValue(type, out string? name)) properties.Add(name, amount);
        // Without a delivery the three upgrade properties are missing altogether, not zero.
        if (context?.UpgradesDeliveryContext is not { } delivery) return;
        properties.Add("upgrade_tier", delivery.UpgradeLevel);
        properties.Add("upgrade_type", delivery.UpgradeName);
        properties.Add("time_passed", delivery.DeliveryProgressPercent);
    }

    public static void EnrichImpressionData(Dictionary<string, object?> properties, IReadOnlyDictionary<string, object?>? impression)
    {
        // Unlike the constructor, this throws when the impression repeats a name that the
        // dictionary already has.
        foreach ((string name, object? value) in impression ?? new Dictionary<string, object?>()) properties.Add(name, value);
    }
}

/// <summary>What the ad system tells by itself.</summary>
public sealed class AdSystemEvent(string name, IReadOnlyDictionary<string, object?> properties)
    : AnalyticsEvent(name, properties.Select(static property => (property.Key, property.Value)));
