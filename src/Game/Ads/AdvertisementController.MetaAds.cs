namespace Tillory.Core.Controller.Ads;

/// <content>The town's billboard pays for each ad, step after step, so many times a day.</content>
public sealed partial class AdvertisementController
{
    private const string MetaAdPlacement = "Meta";

    private MetaAdvertisementInfo MetaAds => defs.AdvertisementInfo.MetaAdvertisementInfo;

    public bool IsMetaAdUnlocked => defs.GetFeature(FeatureNames.MetaAd)
        && (progress.IsLastRegularLevelWon || progress.NextRegularLevelId.GlobalIndex + 1 >= MetaAds.StartLevelIndex);

    public bool WatchedMaxMetaAdSetsToday => Saved.MetaAdDailySetCount >= MetaAds.MaxDailySets;

    public bool CanShowMetaAd => IsMetaAdUnlocked && !WatchedMaxMetaAdSetsToday && CanShowRewardedAd(MetaAdPlacement);
}
