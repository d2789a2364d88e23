namespace Tillory.Analytics;

/// <summary>The names under which analytics know things of the player.</summary>
public static class UserProperties
{
    public const string SoftCurrency = "soft_currency";
    public const string LivesCount = "lives_count";
    public const string GlobalLevel = "level_progress";
    public const string CurFarmName = "farm_name";
    public const string CurFarmLevel = "farm_level_progress";
    public const string BoostersInSoft = "boosters_in_soft";
    public const string UpgradeEfficiency = "upgrade_efficiency";
    public const string UpgradeMoney = "upgrade_money";
    public const string ConfigVersion = "config_version";
    public const string StartConfigVersion = "start_config_version";
    public const string ApplicationVersion = "game_version";
    public const string StartApplicationVersion = "start_game_version";
    public const string CurSuns = "current_suns_count";
    public const string TotalSuns = "suns_count";
    public const string IsEndlessActive = "endless_event_levels";
    public const string EndlessNextTotalLevelNumber = "endless_event_level_progress";
    public const string Pumpkins = "pumpkins_count";
    public const string NetworkReachability = "internet_connection";
    public const string SystemTotalRam = "system_total_ram";
    public const string DevicePlatform = "device_platform";
    public const string CountryCode = "country_code";
    public const string CountryTier = "country_tier";
    public const string TotalMetaOrderSoftReceived = "market_soft_received";
    public const string MetaProgressBuildingsCount = "buildings_count";
    public const string SteamUserId = "steam_id";
    public const string AbTestConfigVariant = "ua_ab_test_config";
    public const string MetaCurFarmLevel = "village_level";

    /// <summary>How many of them the player has.</summary>
    public static string GetBoosterCountPropertyName(string booster) => booster + "_count";

    /// <summary>One of them works for a time, however often it is used.</summary>
    public static string GetUnlimitedBoosterPropertyName(string booster) => $"time_{booster}_active";

    public static string GetCollectibleCountPropertyName(CollectibleType type) => "collectibles_" + type.ToString().ToLowerInvariant();
}
