namespace Tillory.Core.Config;

/// <summary>The places of the game where an ad may be shown.</summary>
[Unique("interstitials/placement | rewarded/placement", "@name")]
public sealed class AdPlacementsConfig : BaseFarmConfig
{
    [ConfigValue("placement", ParentName = "interstitials"), AtLeast(0)] public List<AdPlacementInfo> InterstitialAdPlacements { get; private set; } = [];
    [ConfigValue("placement", ParentName = "rewarded"), AtLeast(0)] public List<AdPlacementInfo> RewardedAdPlacements { get; private set; } = [];
}

public sealed class AdPlacementInfo : IParseableConfig
{
    /// <summary>By which the game asks for it.</summary>
    [ConfigValue("name")] public string Placement { get; private set; } = "";

    [ConfigValue("analytics_name")] public string AnalyticsName { get; private set; } = "";

    /// <summary>Also for players who have bought something.</summary>
    [ConfigValue("payer_enabled")] public bool PayerEnabled { get; private set; }

    /// <summary>Else it stays for them until they leave the farm of their first purchase.</summary>
    [ConfigValue("delay")] public bool Delay { get; private set; }
}
