namespace Tillory.Core.Config;

/// <summary>The levels of a farm. The farm's name is the config's variant.</summary>
public sealed class FarmLevelsConfig : BaseFarmConfig
{
    [ConfigValue("level", ParentName = "levels")] public List<LevelInfo> Levels { get; private set; } = [];
}
