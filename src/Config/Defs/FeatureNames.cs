/*
 * Holds the keys by which code asks for a feature and under which FeaturesConfig.Features stores
 * its on or off value. The string is what has to match the config, not the constant's own name,
 * and several of the two differ. Changing a string without the configs turns that feature off,
 * since a name they lack counts as off. Constants are copied into the assemblies that use them, so
 * those must be rebuilt after a change.
 */
namespace Tillory.Core.Controller;

/// <summary>The switches that <c>DefsController.GetFeature</c> knows. One that the configs do not name is off.</summary>
public static class FeatureNames
{
    public const string Tutorials = "Tutorials";
    public const string Notifications = "Notifications";
    public const string Facebook = "Facebook";
    public const string AnonymousSaveProgress = "AnonymousSaveProgress";
    public const string Helpshift = "Helpshift";
    public const string Story = "Story";
    /// <summary>
    /// The key has a suffix that the constant lacks: an entry named "MetaAd" would not switch this.
    /// </summary>
    public const string MetaAd = "MetaAdButton";
    public const string AfterLevelAd = "AfterLevelAd";
    /// <summary>
    /// A key of its own: the underscore is plain text, and nothing here ties it to "AfterLevelAd".
    /// </summary>
    public const string AfterLevelAdAfterLosing = "AfterLevelAd_AfterLosing";
    public const string AfterLevelAdAfterStrikeEvent = "AfterLevelAd_AfterStrikeEvent";
    public const string AdBooster = "AdBooster";
    public const string CrashlyticsTesting = "CrashlyticsTesting";
    public const string AdSystem = "AdSystem";
    public const string AdNetwork = "AdNetwork";
    public const string Comics = "Comics";
    public const string AnalyticsLowTierCountriesCutoff = "AnalyticsLowTierCountriesCutoff";
    public const string CustomAnalytics = "CustomAnalytics";
    public const string Meta = "Meta";
    public const string MetaInteractive = "MetaInteractive";
    public const string PaidUpgrades = "PaidUpgrades";
    public const string LevelLoseSoftReward = "LevelLoseSoftReward";
    public const string LevelWinSoftReward = "LevelWinSoftReward";
    public const string WinWindowDoubleReward = "WinWindowDoubleReward";
    /// <summary>
    /// Hard and endless levels have separate keys, so a config has to name each of the three double
    /// reward switches that it wants on.
    /// </summary>
    public const string WinWindowDoubleRewardHardLevels = "WinWindowDoubleReward_Hard";
    public const string WinWindowDoubleRewardEndlessLevels = "WinWindowDoubleReward_Endless";
    public const string WinWindowUnlocks = "WinWindowUnlocks";
    public const string BoosterSuggestionOnLose = "BoosterSuggestionOnLose";
    public const string LivesRestoreAd = "LivesRestoreAd";
    public const string RateMe = "RateMe";
    public const string DevToDevAnalytics = "DevToDevAnalytics";
    public const string CrossPromo = "CrossPromo";
    public const string DeleteProfile = "DeleteProfile";
    public const string Achievements = "Achievements";
    public const string TimeAnalytics = "TimeAnalytics";
    public const string SessionAnalytics = "SessionAnalytics";
    public const string NoAdsOffer = "NoAdsOffer";
    public const string InterstitialsAfterDoubleReward = "InterstitialsAfterDoubleReward";
    public const string FarmUpgradesForRewardedAd = "FarmUpgradesForRewardedAd";
    public const string NativeReview = "NativeReview";
    public const string MetaHouseProductIndicators = "MetaHouseProductIndicators";
    public const string MetaWinter = "MetaWinter";
    /// <summary>
    /// From here to the end the keys are shorter than the constants. A config turns this one on
    /// with "MetaCaching", not "MetaPathfindingCaching".
    /// </summary>
    public const string MetaPathfindingCaching = "MetaCaching";
    public const string MetaPauseOnCoreLevels = "MetaPause";
    public const string MetaMirrorNewPaths = "MetaMirror";
    /// <summary>
    /// The key begins with "Meta", though the constant begins with "Math".
    /// </summary>
    public const string MathPathfindingWarmup = "MetaWarmup";
}
