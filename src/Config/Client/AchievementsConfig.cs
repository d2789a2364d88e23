/*
 * Lists the achievements with their store names and targets, and finds one by its type. Parsing
 * fills the list, then OnAfterParsing builds the dictionary that GetAchievementInfo reads, so
 * lookups find nothing before that step.
 */
namespace Tillory.Core.Config;

[Unique("achievements/achievement", "@type")]
public sealed class AchievementsConfig : BaseFarmConfig
{
    private readonly Dictionary<AchievementType, AchievementInfo> _infoByType = [];

    [ConfigValue("achievement", ParentName = "achievements"), AtLeast(0)] public List<AchievementInfo> AchievementInfos { get; private set; } = [];

    /// <summary>
    /// Null for a type that the config does not list.
    /// </summary>
    public AchievementInfo? GetAchievementInfo(AchievementType type) => _infoByType.GetOrDefault(type);

    private void OnAfterParsing()
    {
        // Without this, a second run on the same object would report every entry as a duplicate.
        _infoByType.Clear();
        foreach (AchievementInfo info in AchievementInfos)
        {
            // The first entry of a type wins: with targets 100 and then 500 for SoftCollected,
            // lookups give 100, and the second is logged but stays in AchievementInfos.
            if (!_infoByType.TryAdd(info.Type, info))
                Log.TraceErrorFormat(FarmLogTag.Achievements, "AchievementsConfig.OnAfterParsing: achievementInfo with type '{0}' already exists",
                    info.Type.ConvertToString());
        }
    }
}

public sealed class AchievementInfo : IParseableConfig
{
    [ConfigValue("type"), CustomValue("Name")] public AchievementType Type { get; private set; }

    /// <summary>How the store calls the achievement.</summary>
    [ConfigValue("steam_id")] public string SteamId { get; private set; } = "";

    /// <summary>How the store calls the number that counts towards it.</summary>
    [ConfigValue("steam_stat_name"), Optional] public string SteamStatName { get; private set; } = "";

    [ConfigValue("target_value"), AtLeast(1)] public int TargetValue { get; private set; }
}
