namespace Tillory.Core.Config;

/// <summary>When the player is asked to rate the game.</summary>
public sealed class RateMeInfo : IParseableConfig
{
    /// <summary>Once after each finished farm.</summary>
    [ConfigValue("show_after_farm")] public bool ShowAfterFarm { get; private set; }

    /// <summary>But not after these.</summary>
    [ConfigValue("ignore_farm", Position = 1), Optional] public List<string> IgnoreFarmNames { get; private set; } = [];

    /// <summary>Also at these levels, the first of them first.</summary>
    [ConfigValue("add_show", Position = 2), Optional] public List<RateMeAddShowInfo> AddShowInfos { get; private set; } = [];

    private void OnAfterParsing() => AddShowInfos = [.. AddShowInfos.OrderBy(static show => show.Level)];
}

public sealed class RateMeAddShowInfo : IParseableConfig
{
    /// <summary>Counted over all farms.</summary>
    [ConfigValue("level")] public int Level { get; private set; } = -1;

    /// <summary>The player may ask not to be asked again.</summary>
    [ConfigValue("can_stop")] public bool CanStop { get; private set; }
}
