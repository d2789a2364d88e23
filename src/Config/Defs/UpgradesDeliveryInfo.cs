namespace Tillory.Core.Config;

/// <summary>How a bought upgrade is there sooner.</summary>
public sealed class UpgradesDeliveryInfo : IParseableConfig
{
    [ConfigValue("upgrades_delivery_ads")] public UpgradesDeliveryAdvertisementInfo UpgradesDeliveryAdvertisementInfo { get; private set; } = new();

    /// <summary>The prices for getting it at once, the shortest wait first.</summary>
    [ConfigValue("step"), Optional] public List<UpgradesDeliveryStepInfo> StepInfos { get; private set; } = [];

    /// <summary>For every longer wait.</summary>
    [ConfigValue("last_step")] public UpgradesDeliveryLastStepInfo LastStepInfo { get; private set; } = new();
}

public sealed class UpgradesDeliveryStepInfo : IParseableConfig
{
    /// <summary>The price holds while less than this is left.</summary>
    [ConfigValue("end_time", Format = TimeDeltaFormat.Complex)] public TimeDelta Time { get; private set; }

    [ConfigValue("soft"), AtLeast(1)] public int Price { get; private set; }
}

public sealed class UpgradesDeliveryLastStepInfo : IParseableConfig
{
    [ConfigValue("soft"), AtLeast(1)] public int Price { get; private set; }
}

public sealed class UpgradesDeliveryAdvertisementInfo : IParseableConfig
{
    [ConfigValue("max_ads_per_delivery")] public int MaxAdsPerDelivery { get; private set; }

    /// <summary>What one ad takes off the wait.</summary>
    [ConfigValue("time_skip", Format = TimeDeltaFormat.Complex)] public TimeDelta TimeSkip { get; private set; }
}
