namespace Tillory.Core.Config;

/// <summary>What a machine can do at one of its levels, and what it takes to get there.</summary>
public sealed class UpgradeLevelInfo : IParseableConfig
{
    /// <summary>Available from this level of the farm on; -1 from the machine's beginning.</summary>
    [ConfigValue("unlock_level"), Optional] public int UnlockLevel { get; private set; } = -1;

    /// <summary>Recommended from this level of the farm on; -1 never.</summary>
    [ConfigValue("recommend_level"), Optional] public int RecommendLevel { get; private set; } = -1;

    /// <summary>How many foods fit in.</summary>
    [ConfigValue("places"), Optional, AtLeast(1)] public int Places { get; private set; }

    /// <summary>Until a food is ready.</summary>
    [ConfigValue("time", Format = TimeDeltaFormat.Complex), Optional] public TimeDelta Time { get; private set; }

    /// <summary>From then until it is burnt. Zero when nothing burns here.</summary>
    [ConfigValue("overcook_time", Format = TimeDeltaFormat.Complex), Optional] public TimeDelta OvercookTime { get; private set; }

    /// <summary>What this adds to the price of the foods.</summary>
    [ConfigValue("food_price"), Optional, AtLeast(1)] public int FoodPrice { get; private set; }

    [ConfigValue("price_soft"), Optional, AtLeast(1)] public int PriceSoft { get; private set; }

    [ConfigValue("delivery_time", Format = TimeDeltaFormat.Complex), Optional] public TimeDelta UpgradeDeliveryTime { get; private set; }

    /// <summary>With the shield booster the machine works by itself.</summary>
    [ConfigValue("tractor")] public bool IsAffectedByBoosterShield { get; private set; }

    /// <summary>Can also be had for watching an ad.</summary>
    [ConfigValue("ad_enabled")] public bool CanAcquireForAd { get; private set; }
}
