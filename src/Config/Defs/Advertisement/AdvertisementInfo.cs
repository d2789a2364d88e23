namespace Tillory.Core.Config;

/// <summary>What the player may watch ads for, and when one comes unasked.</summary>
public sealed class AdvertisementInfo : IParseableConfig
{
    [ConfigValue("meta_ad")] public MetaAdvertisementInfo MetaAdvertisementInfo { get; private set; } = new();
    [ConfigValue("after_level_ads")] public AfterLevelAdvertisementInfo AfterLevelAdvertisementInfo { get; private set; } = new();
    [ConfigValue("post_level_boosters")] public PostLevelBoostersInfo PostLevelBoostersInfo { get; private set; } = new();
    [ConfigValue("ad_boosters")] public AdBoostersInfo AdBoostersInfo { get; private set; } = new();
}
