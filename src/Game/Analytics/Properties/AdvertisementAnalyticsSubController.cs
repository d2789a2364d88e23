namespace Tillory.Core.Controller.Analytics;

/// <summary>How many films the player has seen. Where the game's own ad system counts them, it tells them itself.</summary>
public sealed class AdvertisementAnalyticsSubController(AdvertisementController advertisement, DefsController defs) : BaseAnalyticsSubController
{
    public override void UpdateUserProperties()
    {
        if (defs.GetFeature(FeatureNames.AdSystem)) return;
        UserProperty.Tell("ad_watched", advertisement.GetTotalWatches("RewardAd") + advertisement.GetTotalWatches("Interstitial"));
        UserProperty.Tell("ad_rewarded_watched", advertisement.GetTotalWatches("RewardAd"));
        UserProperty.Tell("ad_interstitial_watched", advertisement.GetTotalWatches("Interstitial"));
    }
}
