namespace Tillory.Core.Config;

/// <summary>Costs more each time it is used in the same level.</summary>
public abstract class PostLevelBoosterInfo : IParseableConfig
{
    /// <summary>The prices of the first, second … use. The last one holds for all that follow.</summary>
    [ConfigValue("step")] public List<PriceStepInfo> Steps { get; private set; } = [];
}

public sealed class PriceStepInfo : IParseableConfig
{
    [ConfigValue("price_soft"), AtLeast(1)] public int PriceSoft { get; private set; }
}

public sealed class AddCustomersBoosterInfo : PostLevelBoosterInfo
{
    [ConfigValue("customers"), AtLeast(1)] public int Customers { get; private set; }
}

public sealed class AddTimeBoosterInfo : PostLevelBoosterInfo
{
    /// <summary>What the level's clock shows afterwards.</summary>
    [ConfigValue("time", Format = TimeDeltaFormat.Complex)] public TimeDelta Time { get; private set; }
}

public sealed class SecondChanceBoosterInfo : PostLevelBoosterInfo;
