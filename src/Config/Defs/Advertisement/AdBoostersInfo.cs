namespace Tillory.Core.Config;

/// <summary>Boosters that are offered for an ad while a level runs.</summary>
public sealed class AdBoostersInfo : IParseableConfig
{
    [ConfigValue("limit_per_day")] public int DailyLimit { get; private set; }
    [ConfigValue("ad_booster"), Optional] public List<AdBoosterInfo> AdBoosterInfos { get; private set; } = [];
}

public sealed class AdBoosterInfo : IParseableConfig
{
    [ConfigValue("type")] public BoosterType Type { get; private set; } = BoosterType.Unknown;

    /// <summary>Its weight against the other ones.</summary>
    [ConfigValue("chance"), AtLeast(1)] public int Chance { get; private set; }
}
