namespace Tillory.Core.Config;

/// <summary>What the houses of the town want.</summary>
public sealed class MetaQuestsConfig : BaseFarmConfig
{
    /// <summary>The earliest first. The last whose level the player has passed holds; before that the first.</summary>
    [ConfigValue("level", ParentName = "levels")] public List<MetaQuestLevelInfo> LevelInfos { get; private set; } = [];
}

public sealed class MetaQuestLevelInfo : IParseableConfig
{
    [ConfigValue("unlock_level"), CustomValue("LevelId")] public string UnlockLevelIdRaw { get; private set; } = "";
    [ConfigValue("resource", ParentName = "resources")] public List<MetaQuestLevelResourceInfo> ResourceInfos { get; private set; } = [];

    public LevelId? UnlockLevelId { get; private set; }

    private void OnAfterParsing() => UnlockLevelId = LevelId.FromString(UnlockLevelIdRaw);
}

public sealed class MetaQuestLevelResourceInfo : IParseableConfig
{
    [ConfigValue("name")] public string ResourceType { get; private set; } = "";

    /// <summary>What is twice as heavy is wanted twice as often.</summary>
    [ConfigValue("order_weight"), AtLeast(1)] public int OrderWeight { get; private set; }
}
