namespace Tillory.Core.Config;

/// <summary>The town's levels, counted from 0. The town rises with the number of its buildings, and there are gifts on the way.</summary>
public sealed class MetaFarmLevelsConfig : BaseFarmConfig
{
    [ConfigValue("level")] public List<MetaFarmLevelInfo> LevelInfos { get; private set; } = [];

    /// <summary>Comes again and again after the last of <see cref="LevelInfos"/>.</summary>
    [ConfigValue("endless_level")] public MetaFarmEndlessLevelInfo EndlessLevelInfo { get; private set; } = new();

    /// <summary>The level of a town with so many buildings.</summary>
    public int GetLevel(int buildings)
    {
        int next = LevelInfos.FindIndex(level => level.Buildings > buildings);
        if (next >= 0) return Math.Max(0, next - 1);
        int beyond = buildings - EndlessLevelInfo.Buildings;
        if (beyond < 0) return LevelInfos.Count - 1;
        return LevelInfos.Count + (EndlessLevelInfo.BuildingsInterval > 0 ? beyond / EndlessLevelInfo.BuildingsInterval : 0);
    }
}

public class MetaFarmLevelInfo : IParseableConfig
{
    /// <summary>The level begins with so many buildings.</summary>
    [ConfigValue("buildings")] public int Buildings { get; private set; }

    [ConfigValue("reward")] public List<MetaFarmLevelIntermediateRewardInfo> IntermediateRewardInfos { get; private set; } = [];

    /// <summary>For reaching the next level.</summary>
    [ConfigValue("complete_reward")] public RewardInfo CompleteRewardInfo { get; private set; } = new();
}

public sealed class MetaFarmEndlessLevelInfo : MetaFarmLevelInfo
{
    /// <summary>The buildings from one level to the next.</summary>
    [ConfigValue("buildings_interval"), AtLeast(1)] public int BuildingsInterval { get; private set; }
}

public sealed class MetaFarmLevelIntermediateRewardInfo : IParseableConfig
{
    /// <summary>The buildings it takes. In the endless level they are counted from its beginning.</summary>
    [ConfigValue("buildings"), AtLeast(1)] public int Buildings { get; private set; }

    [ConfigValue("reward", StoredInParent = true)] public RewardInfo RewardInfo { get; private set; } = new();
}
