namespace Tillory.Core.Config;

/// <summary>The button in the town that gives a reward for each ad: step after step, set after set.</summary>
public sealed class MetaAdvertisementInfo : IParseableConfig
{
    /// <summary>After so long, all begins anew with the first step of any set.</summary>
    [ConfigValue("reset_time", Format = TimeDeltaFormat.Complex)] public TimeDelta ResetTime { get; private set; }

    [ConfigValue("max_daily_sets")] public int MaxDailySets { get; private set; }

    /// <summary>The first level with the button, counted over all farms from 1.</summary>
    [ConfigValue("start_level"), Optional] public int StartLevelIndex { get; private set; }

    [ConfigValue("set")] public List<MetaAdvertisementSetInfo> SetInfos { get; private set; } = [];
}

public sealed class MetaAdvertisementSetInfo : IParseableConfig
{
    [ConfigValue("step")] public List<MetaAdvertisementStepInfo> StepInfos { get; private set; } = [];
}

public sealed class MetaAdvertisementStepInfo : IParseableConfig
{
    [ConfigValue("reward", StoredInParent = true)] public RewardInfo RewardInfo { get; private set; } = new();
}
