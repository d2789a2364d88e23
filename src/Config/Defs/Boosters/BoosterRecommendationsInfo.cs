namespace Tillory.Core.Config;

/// <summary>Which booster helps with which level. The first rule that fits counts.</summary>
public sealed class BoosterRecommendationsInfo : IParseableConfig
{
    [ConfigValue("level"), Optional] public List<BoosterRecommendationLevelInfo> LevelInfos { get; private set; } = [];
}

public sealed class BoosterRecommendationLevelInfo : IParseableConfig
{
    [ConfigValue("type")] public LevelTarget LevelTarget { get; private set; } = LevelTarget.Unknown;

    /// <summary>For levels against the clock, else for those with a number of customers.</summary>
    [ConfigValue("timer")] public bool Timer { get; private set; }

    /// <summary>For levels with just this limit; <see cref="LevelLimitType.None"/> for those without any.</summary>
    [ConfigValue("limit"), Optional] public LevelLimitType LevelLimitType { get; private set; }

    [ConfigValue("attempts_min"), Optional] public int MinAttempts { get; private set; }

    [ConfigValue("attempts_max", Mode = SerializationMode.TrySkipDefaultValue), Optional, SerializationModeDefaultValueFormat(int.MaxValue)]
    public int MaxAttempts { get; private set; } = int.MaxValue;

    [ConfigValue("booster")] public BoosterType BoosterType { get; private set; } = BoosterType.Unknown;
}
