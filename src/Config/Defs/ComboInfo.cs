namespace Tillory.Core.Config;

/// <summary>Customers served in quick succession.</summary>
public sealed class ComboInfo : IParseableConfig
{
    /// <summary>The time in which the next one must be served.</summary>
    [ConfigValue("cooldown", Format = TimeDeltaFormat.Complex)] public TimeDelta Cooldown { get; private set; }

    [ConfigValue("step")] public List<ComboStepInfo> Steps { get; private set; } = [];
}

public sealed class ComboStepInfo : IParseableConfig
{
    /// <summary>The length of the combo that brings the reward.</summary>
    [ConfigValue("order"), AtLeast(1)] public int Order { get; private set; }

    [ConfigValue("reward")] public int Reward { get; private set; }
}
