namespace Tillory.Core.Config;

/// <summary>The endless levels of one farm. The farm's name is the config's variant.</summary>
public sealed class EndlessFarmConfig : BaseFarmConfig
{
    [ConfigValue("common")] public EndlessFarmConfigCommonInfo CommonInfo { get; private set; } = new();
    [ConfigValue("level_block")] public List<EndlessFarmLevelBlockInfo> LevelBlockInfos { get; private set; } = [];
}

public sealed class EndlessFarmConfigCommonInfo : IParseableConfig
{
    [ConfigValue("name")] public string FarmName { get; private set; } = "";
}

/// <summary>Levels that are played in order. Which block comes next is left to chance.</summary>
public sealed class EndlessFarmLevelBlockInfo : IParseableConfig
{
    [ConfigValue("level")] public List<LevelInfo> LevelInfos { get; private set; } = [];
}
