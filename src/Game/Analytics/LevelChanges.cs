namespace Tillory.Analytics;

/// <summary>An update came while the player was on this farm. They may have had to begin it again.</summary>
public sealed class LevelChanges(bool isLevelChanged, string farm, int level) : IAnalyticsEvent
{
    public string EventName => "level_changes";

    public Dictionary<string, object?>? EventProperties { get; } = new Dictionary<string, object?>
    {
        ["result"] = isLevelChanged ? "yes" : "no",
        ["farm_name"] = farm,
        ["farm_level"] = level,
    };
}
