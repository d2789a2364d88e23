using System.Xml;

namespace Tillory.Core.Controller.State;

/// <summary>How many ads the player has seen, and where the offers around them stand.</summary>
public sealed class AdvertisementControllerState : XmlNodeSerializable<AdvertisementControllerState>
{
    /// <summary>Of all time, by what the ad was for.</summary>
    public Dictionary<string, int> TotalAdWatchedCounts { get; private set; } = [];

    /// <summary>Of today, by what the ad was for.</summary>
    public Dictionary<string, int> TotalDailyAdsWatched { get; private set; } = [];

    /// <summary>Of all time, by the kind of ad.</summary>
    public Dictionary<string, int> TotalAdWatchedByType { get; private set; } = [];

    public int NextLevelIndexForNoAdWindow { get; set; } = -1;
    public DateTime FirstLaunchTime { get; set; }

    /// <summary>Day of the year of the last daily reset; 0 before the first.</summary>
    public int DayIndex { get; set; }

    public int AdBoosterDailyAdCount { get; set; }
    public bool IsAdBoosterReceived { get; set; }
    public BoosterType AdBoosterType { get; set; } = BoosterType.Unknown;
    public bool IsAdBoosterUsed { get; set; }
    public DateTime MetaAdNextResetTime { get; set; }
    public int MetaAdCurSetIndex { get; set; }
    public int MetaAdCurStepIndex { get; set; }
    public int MetaAdDailySetCount { get; set; }

    /// <summary>What the ad system remembers, as its own text.</summary>
    public string AdSystemState { get; set; } = "";

    public bool IsUserPropertiesMigrated { get; set; }
    public float LifetimeTotalAdRevenue { get; set; }
    public float LifetimeInterstitialAdRevenue { get; set; }
    public float LifetimeRewardedAdRevenue { get; set; }

    public AdvertisementControllerState Load(XmlNode node)
    {
        TotalAdWatchedCounts = node.LoadNodeDict("ad_counts", 0);
        TotalDailyAdsWatched = node.LoadNodeDict("total_daily_ads", 0);
        TotalAdWatchedByType = node.LoadNodeDict("total_watched_by_type", 0);
        NextLevelIndexForNoAdWindow = node.GetAttrValue("next_level_index_for_no_ad", -1);
        FirstLaunchTime = node.GetAttrValue("first_launch_time", DateTime.MinValue);
        DayIndex = node.GetAttrValue("day_index", 0);
        AdBoosterDailyAdCount = node.GetAttrValue("current_ad_booster_index", 0);
        IsAdBoosterReceived = node.GetAttrValue("ad_booster_received", false);
        BaseEnumFactory<BoosterType>.TryParse(node.GetAttrValue("ad_booster_type", nameof(BoosterType.Unknown)),
            out BoosterType booster, BoosterType.Unknown, silent: true);
        AdBoosterType = booster;
        IsAdBoosterUsed = node.GetAttrValue("ad_booster_used", false);
        MetaAdNextResetTime = node.GetAttrValue("meta_ad_next_reset_time", DateTime.MinValue);
        MetaAdCurSetIndex = node.GetAttrValue("meta_ad_cur_set_index", 0);
        MetaAdCurStepIndex = node.GetAttrValue("meta_ad_cur_step_index", 0);
        MetaAdDailySetCount = node.GetAttrValue("meta_ad_daily_set_count", 0);
        AdSystemState = node.GetAttrValue("ad_system_state", "");
        IsUserPropertiesMigrated = node.GetAttrValue("is_user_properties_migrated", false);
        LifetimeTotalAdRevenue = node.GetAttrValue("total_ad_revenue", 0f);
        LifetimeInterstitialAdRevenue = node.GetAttrValue("interstitial_ad_revenue", 0f);
        LifetimeRewardedAdRevenue = node.GetAttrValue("rewarded_ad_revenue", 0f);
        return this;
    }

    public void Save(XmlElement element)
    {
        element.SaveNodeDict("ad_counts", TotalAdWatchedCounts);
        element.SaveNodeDict("total_daily_ads", TotalDailyAdsWatched);
        element.SaveNodeDict("total_watched_by_type", TotalAdWatchedByType);
        element.AddAttrValue("next_level_index_for_no_ad", NextLevelIndexForNoAdWindow);
        element.AddAttrValue("first_launch_time", FirstLaunchTime);
        element.AddAttrValue("day_index", DayIndex);
        element.AddAttrValue("current_ad_booster_index", AdBoosterDailyAdCount);
        element.AddAttrValue("ad_booster_received", IsAdBoosterReceived);
        element.AddAttrValue("ad_booster_type", AdBoosterType.ConvertToString());
        element.AddAttrValue("ad_booster_used", IsAdBoosterUsed);
        element.AddAttrValue("meta_ad_next_reset_time", MetaAdNextResetTime);
        element.AddAttrValue("meta_ad_cur_set_index", MetaAdCurSetIndex);
        element.AddAttrValue("meta_ad_cur_step_index", MetaAdCurStepIndex);
        element.AddAttrValue("meta_ad_daily_set_count", MetaAdDailySetCount);
        element.AddAttrValue("ad_system_state", AdSystemState);
        element.AddAttrValue("is_user_properties_migrated", IsUserPropertiesMigrated);
        element.AddAttrValue("total_ad_revenue", LifetimeTotalAdRevenue);
        element.AddAttrValue("interstitial_ad_revenue", LifetimeInterstitialAdRevenue);
        element.AddAttrValue("rewarded_ad_revenue", LifetimeRewardedAdRevenue);
    }
}
