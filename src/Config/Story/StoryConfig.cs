namespace Tillory.Core.Config;

/// <summary>What happens between the levels. The first entry for a level counts.</summary>
[Unique("level", "@index")]
public sealed class StoryConfig : BaseFarmConfig
{
    [ConfigValue("level"), Optional] public List<StoryLevelInfo> LevelInfos { get; private set; } = [];
}

public sealed class StoryLevelInfo : IParseableConfig
{
    /// <summary>The story comes before this level, counted over all farms from 0.</summary>
    [ConfigValue("index")] public int LevelGlobalIndex { get; private set; }

    [ConfigValue("step")] public List<StoryLevelEventInfo> Events { get; private set; } = [];
}

public sealed class StoryLevelEventInfo : IParseableConfig
{
    [ConfigValue("type")] public StoryLevelEventType Type { get; private set; } = StoryLevelEventType.Unknown;

    /// <summary>The dialog's id.</summary>
    [ConfigValue("id")] public string Id { get; private set; } = "";

    /// <summary>The level begins right after this. Only the last event's word counts.</summary>
    [ConfigValue("start_level")] public bool StartLevelOnFinish { get; private set; }
}
