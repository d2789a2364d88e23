/*
 * Binds the sections of one config to typed objects, each found by its ConfigValue name, with
 * ParentName naming the outer element that wraps a list. Sections begin as new objects and lists
 * begin empty, so a reader meets defaults rather than null. The private setters keep other classes
 * from replacing a section.
 */
namespace Tillory.Core.Config;

/// <summary>The game's tuning values. A section that the file does not have holds its defaults.</summary>
[Unique("boosters/booster", "@type")]
[Unique("tutorials/tutorial", "@name")]
[Unique("interviews/interview", "@id")]
[Unique("update/rewards/reward", "@cohort")]
public sealed class DefsConfig : BaseFarmConfig
{
    [ConfigValue("common")] public CommonDefsInfo CommonDefsInfo { get; private set; } = new();
    [ConfigValue("combo")] public ComboInfo ComboInfo { get; private set; } = new();
    /// <summary>
    /// Without this section MaxLives and LevelStartCost are 0; among the numbers only
    /// LivesRestoreByAd starts elsewhere, at 2.
    /// </summary>
    [ConfigValue("lives")] public LivesInfo LivesInfo { get; private set; } = new();
    [ConfigValue("notifications")] public NotificationsInfo NotificationsInfo { get; private set; } = new();
    [ConfigValue("update")] public UpdateInfo UpdateInfo { get; private set; } = new();
    [ConfigValue("booster", ParentName = "boosters")] public List<BoosterInfo> Boosters { get; private set; } = [];
    [ConfigValue("lose_boosters")] public LoseBoostersInfo LoseBoostersInfo { get; private set; } = new();
    /// <summary>
    /// AtLeast(0) lets the list be empty, and then no tutorial runs.
    /// </summary>
    [ConfigValue("tutorial", ParentName = "tutorials"), AtLeast(0)] public List<TutorialInfo> Tutorials { get; private set; } = [];
    [ConfigValue("interviews")] public InterviewsInfo InterviewsInfo { get; private set; } = new();
    [ConfigValue("rate_me")] public RateMeInfo RateMeInfo { get; private set; } = new();
    [ConfigValue("prelevel_recommendations")] public BoosterRecommendationsInfo PreLevelBoosterRecommendations { get; private set; } = new();
    [ConfigValue("advertisement")] public AdvertisementInfo AdvertisementInfo { get; private set; } = new();
    [ConfigValue("upgrades_delivery")] public UpgradesDeliveryInfo UpgradesDeliveryInfo { get; private set; } = new();
}
