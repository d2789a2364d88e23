namespace Quarnel.AdSystem;

internal sealed partial class AdSystem
{
    public void SendInterstitialAdClosedAnalyticsEvents(AdShow show, Creative creative, int clickCount, bool loadingError)
    {
        SetUserProperties();
        analytics.SendOwnWatchEvent(AdType.Interstitial, interstitials.History, show, creative, clickCount, loadingError, null);
    }

    public void SendRewardedClosedAnalyticsEvents(AdShow show, Creative creative, int clickCount, bool loadingError)
    {
        SetUserProperties();
        analytics.SendOwnWatchEvent(AdType.RewardedVideo, rewardedVideos.History, show, creative, clickCount, loadingError, AskForProperties(show));
    }

    public void SendThirdPartyInterstitialWatchEvents(string placementName, IReadOnlyDictionary<string, object?>? impressionData, AdError? error)
    {
        SetUserProperties();
        analytics.SendThirdPartyWatchEvent(AdType.Interstitial, interstitials.History, placementName, impressionData, error);
        analytics.SendAppsflyerWatchEvent(AdType.Interstitial, interstitials.History.ThirdPartyWatchCount);
    }

    public void SendThirdPartyRewardedWatchEvents(string placementName, IReadOnlyDictionary<string, object?>? impressionData, AdError? error)
    {
        SetUserProperties();
        analytics.SendThirdPartyWatchEvent(AdType.RewardedVideo, rewardedVideos.History, placementName, impressionData, error);
        analytics.SendAppsflyerWatchEvent(AdType.RewardedVideo, rewardedVideos.History.ThirdPartyWatchCount);
    }

    public DebugContainer CollectDebugInfo() => new()
    {
        IsFeatureEnabled = IsFeatureEnabled,
        ConfigType = holder.State.IsRemoteConfigLoaded ? "remote" : "local",
        ConfigVersion = holder.Config.Version,
        FallbackConfigVersion = holder.FallbackConfig.Version,
        AdUnits =
        [
            .. Describe(interstitials, "interstitial", static ad => [ad.Image, ad.Video]),
            .. Describe(rewardedVideos, "rewarded_video", static ad => [ad.Video]),
        ],
        Limits = [Describe("Interstitial", interstitials.History), Describe("Reward", rewardedVideos.History)],
        PlayerPayingType = PlayerPayingType,
        IsPlayerWhale = IsPlayerWhale,
        PlayerTotalMoneySpent = settings.TotalMoneySpentCallback?.Invoke(),
    };

    private static LimitsInfo Describe(string type, AdHistory history) =>
        new(type, history.InternalCurrentDayWatchCount, history.InternalCurrentWeekWatchCount);

    private IEnumerable<AdUnitState> Describe<T>(AdSystemCommonLogic<T> logic, string type, Func<T, string[]> filesOf) where T : AdCommonConfig
    {
        T? next = logic.FindMatchingAd(false);
        return logic.GetAdConfigs(false).Select(ad => new AdUnitState(
            ad.Id,
            type,
            [.. filesOf(ad).Where(static file => file.Length > 0).Select(resources.Describe)],
            logic.AdConfigsState.TryGetValue(ad, out bool isValid) ? isValid : null,
            ad == next,
            logic.CountWatchedToday(ad)));
    }

    private void SendAdNetworkInterstitialEvents(AdShow show, AdData data)
    {
        SetUserProperties();
        analytics.SendAdNetworkWatchEvent(AdType.Interstitial, interstitials.History, show, data, network!.ServiceKey, null);
    }

    private void SendAdNetworkRewardedEvents(AdShow show, AdData data)
    {
        SetUserProperties();
        analytics.SendAdNetworkWatchEvent(AdType.RewardedVideo, rewardedVideos.History, show, data, network!.ServiceKey, AskForProperties(show));
    }

    private void SetUserProperties()
    {
        analytics.SetUserProperty("ad_watched_total", TotalAdWatchedCount);
        analytics.SetUserProperty("ad_interstitial_watched", TotalAdInterstitialWatchedCount);
        analytics.SetUserProperty("ad_module_interstitial_watched", interstitials.History.InternalWatchCount);
        analytics.SetUserProperty("ad_interstitial_offline_watched", interstitials.History.InternalWatchOfflineCount);
        analytics.SetUserProperty("ad_rewarded_watched", TotalAdRewardedWatchedCount);
        analytics.SetUserProperty("ad_module_rewarded_watched", rewardedVideos.History.InternalWatchCount);
        analytics.SetUserProperty("ad_module_user_paying", PlayerPayingType);
    }

    /// <summary>The caller's own trouble must not cost the player the reward.</summary>
    private Dictionary<string, object?> AskForProperties(AdShow show)
    {
        common.Info("Quarnel.AdSystem.SafeEventPropertiesCallback: called");
        try
        {
            return show.EventProperties?.Invoke() ?? [];
        }
        catch (Exception exception)
        {
            common.Error("Quarnel.AdSystem.SafeEventPropertiesCallback: event handler exception = {0}", exception);
            return [];
        }
    }
}
