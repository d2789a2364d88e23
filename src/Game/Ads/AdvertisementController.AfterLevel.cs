namespace Tillory.Core.Controller.Ads;

/// <content>The ad that comes by itself after a level.</content>
public sealed partial class AdvertisementController
{
    private AfterLevelAdvertisementInfo AfterLevelAds => defs.AdvertisementInfo.AfterLevelAdvertisementInfo;

    /// <summary>Whoever has paid, has just lost or has just watched a film is left alone, as the configs say. So is a new player.</summary>
    public bool NeedShowAfterLevelAd(LevelId levelId, bool won, bool doubleRewardReceived) =>
        defs.GetFeature(FeatureNames.AfterLevelAd)
        && (won || defs.GetFeature(FeatureNames.AfterLevelAdAfterLosing))
        && (!won || !doubleRewardReceived || defs.GetFeature(FeatureNames.InterstitialsAfterDoubleReward))
        && !payerStatus.IsPayer && CanShowInterstitial
        && time.TimeZoneTime - Saved.FirstLaunchTime >= AfterLevelAds.StartTime.Span
        && levelId.Type switch
        {
            LevelIdType.Regular => levelId.GlobalIndex + 1 >= AfterLevelAds.StartLevelIndex - 1,
            LevelIdType.Endless => true,
            LevelIdType.StrikeEvent => defs.GetFeature(FeatureNames.AfterLevelAdAfterStrikeEvent),
            _ => false,
        };

    /// <summary>False when there is none. Then nobody is called back.</summary>
    public bool TryShowAfterLevelInterstitial(Action<bool>? onFinish)
    {
        if (Attendance.IsUnattended || !CanShowInterstitial) return false;
        using UnsaveGroup group = Owner.BeginUnsaveGroup(saveAnyways: true);
        int next = progress.IsLastRegularLevelWon
            ? progress.NextRegularLevelId.GlobalIndex + progress.EndlessTotalLevelIndex + 1
            : progress.NextRegularLevelId.GlobalIndex;
        string source = GetAdPlacementAnalyticsName(AdPlacementNames.AfterLevelInterstitial);
        if (!TryShowAd(AdType.Interstitial, onFinish, source, new AdvertisementWatchContext())) return false;
        Saved.NextLevelIndexForNoAdWindow = next + AfterLevelAds.StepCount;
        return true;
    }
}
