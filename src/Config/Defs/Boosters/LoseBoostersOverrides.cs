namespace Tillory.Core.Config;

/// <summary>What the boosters of a lost level give when they are paid for with an ad.</summary>
public sealed class LoseBoostersOverrides : IParseableConfig
{
    [ConfigValue("add_customers")] public AddCostumersOverrideInfo AddCustomersOverrideInfo { get; private set; } = new();
    [ConfigValue("add_time")] public AddTimeOverrideInfo AddTimeOverrideInfo { get; private set; } = new();
}

public sealed class AddCostumersOverrideInfo : IParseableConfig
{
    [ConfigValue("customers"), AtLeast(1)] public int Customers { get; private set; }
}

public sealed class AddTimeOverrideInfo : IParseableConfig
{
    [ConfigValue("time", Format = TimeDeltaFormat.Complex)] public TimeDelta Time { get; private set; }
}
