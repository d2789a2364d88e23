/*
 * Holds the settings for boosters offered after a level, as part of AdvertisementInfo; both
 * numbers stay 0 when the config omits them.
 */
namespace Tillory.Core.Config;

/// <summary>Boosters that save a level for an ad.</summary>
public sealed class PostLevelBoostersInfo : IParseableConfig
{
    [ConfigValue("start_level"), Optional] public int StartLevelIndex { get; private set; }
    [ConfigValue("level_limit"), Optional] public int LevelLimit { get; private set; }
    [ConfigValue("lose_boosters_overrides")] public LoseBoostersOverrides LoseBoostersOverrides { get; private set; } = new();
}
