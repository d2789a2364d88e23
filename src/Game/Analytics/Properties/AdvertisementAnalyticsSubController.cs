namespace Tillory.Core.Controller.Analytics;

/// <summary>How many ads the player has seen. The game's own ad system takes the counts over, and tells them itself from then on.</summary>
public sealed class AdvertisementAnalyticsSubController(AdvertisementController advertisement, DefsController defs) : BaseAnalyticsSubController
{
    public override void Init() => RefreshOn(advertisement.OnAdWatchedValuesChanged);

    public override void UpdateUserProperties()
    {
        if (defs.GetFeature(FeatureNames.AdSystem)) HandOver();
        else Tell();
    }

    private void HandOver()
    {
        if (advertisement.IsUserPropertiesMigrated) return;
        advertisement.AdSystem.MigrateUserProperties(advertisement.TotalInterstitialAdWatched, advertisement.TotalRewardedAdWatched, totalWatched: 0);
        advertisement.IsUserPropertiesMigrated = true;
    }

    private void Tell()
    {
        UserProperty.Tell("ad_watched", advertisement.TotalAdWatched);
        UserProperty.Tell("ad_rewarded_watched", advertisement.TotalRewardedAdWatched);
        UserProperty.Tell("ad_interstitial_watched", advertisement.TotalInterstitialAdWatched);
    }
}
