namespace Tillory.Core.Controller.State;

/// <summary>How many ads the player has seen, and where the offers around them stand.</summary>
public sealed class AdvertisementControllerState : XmlNodeSerializable<AdvertisementControllerState>
{
    /// <summary>Of all time, by what the ad was for.</summary>
    [Saved("ad_counts")] public Dictionary<string, int> TotalAdWatchedCounts { get; private set; } = [];

    /// <summary>Of today, by what the ad was for.</summary>
    [Saved("total_daily_ads")] public Dictionary<string, int> TotalDailyAdsWatched { get; private set; } = [];

    /// <summary>Of all time, by the kind of ad.</summary>
    [Saved("total_watched_by_type")] public Dictionary<string, int> TotalAdWatchedByType { get; private set; } = [];

    [Saved("next_level_index_for_no_ad")] public int NextLevelIndexForNoAdWindow { get; set; } = -1;
    [Saved("first_launch_time")] public DateTime FirstLaunchTime { get; set; }

    /// <summary>Day of the year of the last daily reset; 0 before the first.</summary>
    [Saved("day_index")] public int DayIndex { get; set; }

    [Saved("current_ad_booster_index")] public int AdBoosterDailyAdCount { get; set; }
    [Saved("ad_booster_received")] public bool IsAdBoosterReceived { get; set; }
    [Saved("ad_booster_type", IsOptional = true)] public BoosterType AdBoosterType { get; set; } = BoosterType.Unknown;
    [Saved("ad_booster_used")] public bool IsAdBoosterUsed { get; set; }
    [Saved("meta_ad_next_reset_time")] public DateTime MetaAdNextResetTime { get; set; }
    [Saved("meta_ad_cur_set_index")] public int MetaAdCurSetIndex { get; set; }
    [Saved("meta_ad_cur_step_index")] public int MetaAdCurStepIndex { get; set; }
    [Saved("meta_ad_daily_set_count")] public int MetaAdDailySetCount { get; set; }

    /// <summary>What the ad system remembers, as its own text.</summary>
    [Saved("ad_system_state")] public string AdSystemState { get; set; } = "";

    [Saved("is_user_properties_migrated")] public bool IsUserPropertiesMigrated { get; set; }
    [Saved("total_ad_revenue")] public float LifetimeTotalAdRevenue { get; set; }
    [Saved("interstitial_ad_revenue")] public float LifetimeInterstitialAdRevenue { get; set; }
    [Saved("rewarded_ad_revenue")] public float LifetimeRewardedAdRevenue { get; set; }
}
