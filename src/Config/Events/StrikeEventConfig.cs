namespace Tillory.Core.Config;

/// <summary>The events of levels to be won in a row. The first one that may start does.</summary>
[Unique("event/common", "@id")]
public sealed class StrikeEventConfig : BaseFarmConfig
{
    [ConfigValue("event"), Optional] public List<StrikeEventEventInfo> EventInfos { get; private set; } = [];
}

public sealed class StrikeEventEventInfo : IParseableConfig
{
    [ConfigValue("common")] public StrikeEventCommonInfo CommonInfo { get; private set; } = new();
    [ConfigValue("visitor", ParentName = "visitors")] public List<string> VisitorIds { get; private set; } = [];
    [ConfigValue("levels_info")] public StrikeEventLevelsInfo LevelsInfo { get; private set; } = new();

    /// <summary>For the last level of the row.</summary>
    [ConfigValue("reward")] public RewardInfo RewardInfo { get; private set; } = new();
}

public sealed class StrikeEventCommonInfo : IParseableConfig
{
    /// <summary>Saved with the events that a player has finished: never used twice.</summary>
    [ConfigValue("id")] public string Id { get; private set; } = "";

    [ConfigValue("enabled")] public bool IsEnabled { get; private set; }
    [ConfigValue("start_time")] public DateTime StartTime { get; private set; } = TimeUtils.GetOriginTime();
    [ConfigValue("end_time")] public DateTime EndTime { get; private set; } = TimeUtils.GetOriginTime();
    [ConfigValue("unlock_level"), CustomValue("LevelId")] public string UnlockLevelRaw { get; private set; } = "";

    /// <summary>The event's own look, in the bundle "strike_custom_ID". Empty for the usual one.</summary>
    [ConfigValue("custom_view_id"), Optional] public string CustomViewId { get; private set; } = "";

    /// <summary>Whoever has come so far can take part. Nobody can when it is null.</summary>
    public LevelId? UnlockLevel { get; private set; }

    private void OnAfterParsing() => UnlockLevel = LevelId.FromString(UnlockLevelRaw);
}

public sealed class StrikeEventLevelsInfo : IParseableConfig
{
    /// <summary>The farm in whose kitchen the event takes place.</summary>
    [ConfigValue("farm_name")] public string FarmName { get; private set; } = "";

    [ConfigValue("level"), CustomRange(1, 8)] public List<StrikeEventLevelInfo> Levels { get; private set; } = [];
}

public sealed class StrikeEventLevelInfo : IParseableConfig
{
    [ConfigValue("level_info")] public LevelInfo LevelInfo { get; private set; } = new();

    /// <summary>The kitchen of this level. A machine that is not listed is missing.</summary>
    [ConfigValue("upgrade", ParentName = "upgrades")] public List<StrikeEventLevelUpgradeInfo> UpgradeInfos { get; private set; } = [];
}

public sealed class StrikeEventLevelUpgradeInfo : IParseableConfig
{
    [ConfigValue("name")] public string UpgradeName { get; private set; } = "";
    [ConfigValue("value"), Optional] public int UpgradeLevel { get; private set; }

    /// <summary>Whoever does not know the machine yet is shown how it works.</summary>
    [ConfigValue("show_tutorial")] public bool ShowTutorial { get; private set; }
}
