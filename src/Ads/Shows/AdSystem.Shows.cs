namespace Quarnel.AdSystem;

internal sealed partial class AdSystem
{
    /// <summary>The one that has not been answered yet.</summary>
    private AdShow? _show;

    public bool IsInterstitialReady() => IsReady(interstitials);

    public bool IsRewardedVideoReady() => IsReady(rewardedVideos);

    public bool IsRewardedVideoLimitReached() => IsLimitReached(rewardedVideos);

    public bool ShouldShowNextInterstitial() => ShouldShowNext(interstitials,
        "Quarnel.AdSystem.ShouldShowNextInterstitial: next interstitial should use ad system because no internet available");

    public bool ShouldShowNextRewardedVideo() => ShouldShowNext(rewardedVideos,
        "Quarnel.AdSystem.ShouldShowNextRewardedVideo: next rewarded video should use ad system because no internet available");

    public bool TryShowInterstitial(string placementName, bool trackInHistory, bool isThirdPartyAdsAvailable, AdError? error) =>
        IsFree(placementName) && TryShowInterstitial(new AdShow(AdType.Interstitial, placementName, trackInHistory, isThirdPartyAdsAvailable, error));

    public bool TryShowRewardedVideo(string placementName, bool trackInHistory, bool isThirdPartyAdsAvailable,
        Func<Dictionary<string, object?>>? eventProperties, AdError? error)
    {
        if (!IsFeatureEnabled || !IsFree(placementName)) return false;
        if (!IsRewardedVideoReady())
        {
            common.Error("Quarnel.AdSystem.TryShowRewardedVideo: rewarded video for placement '{0}' is not ready", placementName);
            return false;
        }
        common.Info("Quarnel.AdSystem.TryShowRewardedVideo: placement = '{0}'", placementName);
        var show = new AdShow(AdType.RewardedVideo, placementName, trackInHistory, isThirdPartyAdsAvailable, error)
        {
            IsAdNetworkTurn = ShouldShowNextRewardedVideo(),
            AdNetworkState = GetAdNetworkState(rewardedVideos, isThirdPartyAdsAvailable),
            EventProperties = eventProperties,
        };
        if (!IsAdNetworkEnabled) return TryShowOwnRewardedVideo(show);
        ShowRewardedVideoOfNetwork(show);
        return true;
    }

    public void ForceShowInterstitial(string id)
    {
        InterstitialConfig config = Find(interstitials, id);
        if (!IsFree("") || interstitials.CreateAdUnitFromConfig(config, "", false) is not { } creative) return;
        var show = new AdShow(AdType.Interstitial, "", false, false, null);
        Open(show, creative, new AdUnitInterstitialHandler(common, this, show, creative));
    }

    public void ForceShowRewardedVideo(string id)
    {
        RewardedConfig config = Find(rewardedVideos, id);
        if (!IsFree("") || rewardedVideos.CreateAdUnitFromConfig(config, "", false) is not { } creative) return;
        var show = new AdShow(AdType.RewardedVideo, "", false, false, null);
        Open(show, creative, new AdUnitRewardedHandler(common, this, show, creative));
    }

    public float GetCloseInterstitialButtonShowDelay(bool isFallbackConfigUsed) => ConfigOf(isFallbackConfigUsed).InterstitialRules.CloseButtonShowDelay;

    public float GetCloseRewardedVideoFallbackDelay(bool isFallbackConfigUsed) => ConfigOf(isFallbackConfigUsed).RewardedRules.FallbackShowDelay;

    public void ConsumeAdUnit(Creative creative)
    {
        common.Info("Quarnel.AdSystem.ConsumeAdUnit: called");
        Links.OpenPage(creative.Config.Url);
    }

    public void ForgetFilm(Creative creative) => resources.ForgetFilm(creative.Config.Video);

    public void ChangeBackgroundSoundMute(bool isMuted)
    {
        common.Info("Quarnel.AdSystem.ChangeBackgroundSoundMute: isMuted = {0}", isMuted);
        common.BackgroundMuteCallback?.Invoke(isMuted);
    }

    public void TellSeen(AdShow show)
    {
        if (IsCurrent(show) && show.Type == AdType.RewardedVideo) OnRewardedVideoSeenEvent?.Invoke();
    }

    public void CloseInterstitialWindow(AdShow show, bool loadingError, bool withVideoFallbackReward)
    {
        if (!IsCurrent(show)) return;
        common.Info("Quarnel.AdSystem.CloseInterstitialWindow: placementName = '{0}', trackInHistory = {1}, loadingError = {2}, isFallbackConfigUsed = {3}, "
            + "asRewardedVideoFallback = {4}, withVideoFallbackReward = {5}",
            show.Placement, show.TrackInHistory, loadingError, show.IsFallbackConfigUsed, show.AsRewardedVideoFallback, withVideoFallbackReward);
        windows.TryReleaseAdWindow();
        if (loadingError && show is { IsFallbackConfigUsed: false, AsRewardedVideoFallback: false })
        {
            common.Warning("Quarnel.AdSystem.CloseInterstitialWindow: try to show interstitial from fallback config");
            if (TryShowInterstitial(show with { IsFallbackConfigUsed = true, Error = null })) return;
        }
        Answer(show, withVideoFallbackReward);
    }

    public void CloseRewardedWindow(AdShow show, bool withReward, bool loadingError)
    {
        if (!IsCurrent(show)) return;
        common.Info("Quarnel.AdSystem.CloseRewardedWindow: placementName = '{0}', trackInHistory = {1}, withReward = {2}, loadingError = {3}",
            show.Placement, show.TrackInHistory, withReward, loadingError);
        windows.TryReleaseAdWindow();
        if (loadingError)
        {
            common.Warning("Quarnel.AdSystem.CloseRewardedWindow: try to show interstitial from fallback config");
            if (TryShowStandIn(show)) return;
        }
        Answer(show, withReward);
    }

    private AdConfig ConfigOf(bool isFallbackConfigUsed) => isFallbackConfigUsed ? holder.FallbackConfig : holder.Config;

    private static T Find<T>(AdSystemCommonLogic<T> logic, string id) where T : AdCommonConfig =>
        logic.GetAdConfigs(false).FirstOrDefault(config => config.Id == id) ?? throw new ArgumentException($"The ad config has no {typeof(T).Name} \"{id}\".");

    private bool IsReady<T>(AdSystemCommonLogic<T> logic) where T : AdCommonConfig
    {
        if (!IsFeatureEnabled || IsLimitReached(logic)) return false;
        return logic.FindMatchingAd(false) != null || IsAdNetworkEnabled && network!.IsServiceAvailable(force: false);
    }

    private bool IsLimitReached<T>(AdSystemCommonLogic<T> logic) where T : AdCommonConfig
    {
        history.FlushHistory();
        return !IsPlayerWhale && logic.IsInternalAdWatchLimitReached;
    }

    private bool ShouldShowNext<T>(AdSystemCommonLogic<T> logic, string offlineMessage) where T : AdCommonConfig
    {
        if (!IsFeatureEnabled) return false;
        if (common.IsInternetReachable) return IsPlayerWhale || logic.ShouldShowAdBasedOnHistory();
        common.Info(offlineMessage);
        return true;
    }

    private AdNetworkState GetAdNetworkState<T>(AdSystemCommonLogic<T> logic, bool isThirdPartyAdsAvailable) where T : AdCommonConfig =>
        !IsFeatureEnabled ? AdNetworkState.FEATURE_FLAG_DISABLED
        : !common.IsInternetReachable ? AdNetworkState.NO_INTERNET_REACHABLE
        : IsPlayerWhale ? AdNetworkState.PLAYER_IS_WHALE
        : logic.ShouldShowAdBasedOnHistory() ? AdNetworkState.AD_NETWORK_TURN
        : isThirdPartyAdsAvailable ? AdNetworkState.UNKNOWN
        : AdNetworkState.IRONSOURCE_UNAVAILABLE;

    /// <summary>Two shows may look the same.</summary>
    private bool IsCurrent(AdShow show) => ReferenceEquals(show, _show);

    /// <summary>One ad at a time: a second one would take the window from the first, and nobody would ever answer that.</summary>
    private bool IsFree(string placementName)
    {
        if (_show == null) return true;
        common.Warning("Quarnel.AdSystem.IsFree: no ad for placement '{0}' while another one is shown for '{1}'", placementName, _show.Placement);
        return false;
    }

    private bool TryShowInterstitial(AdShow asked)
    {
        if (!IsFeatureEnabled) return false;
        if (!IsInterstitialReady())
        {
            common.Error("Quarnel.AdSystem.ShowInterstitial: interstitial for placement '{0}' is not ready", asked.Placement);
            return false;
        }
        common.Info("Quarnel.AdSystem.ShowInterstitial: placement = '{0}'", asked.Placement);
        AdShow show = asked with
        {
            IsAdNetworkTurn = ShouldShowNextInterstitial(),
            AdNetworkState = GetAdNetworkState(interstitials, asked.IsThirdPartyAdsAvailable),
        };
        if (!IsAdNetworkEnabled) return TryShowOwnInterstitial(show);
        ShowInterstitialOfNetwork(show with { IsOfflineWatch = !common.IsInternetReachable });
        return true;
    }

    private bool TryShowOwnInterstitial(AdShow asked)
    {
        AdShow show = asked with { IsOfflineWatch = !common.IsInternetReachable };
        if (interstitials.FindMatchingAd(show.IsFallbackConfigUsed) is not { } config
            || interstitials.CreateAdUnitFromConfig(config, show.Placement, show.IsFallbackConfigUsed) is not { } creative) return false;
        return Open(show, creative, new AdUnitInterstitialHandler(common, this, show, creative),
            () => Track(interstitials, creative.Config.Id, show.Placement, isOffline: show.IsOfflineWatch));
    }

    private bool TryShowOwnRewardedVideo(AdShow show)
    {
        if (rewardedVideos.FindMatchingAd(false) is not { } config
            || rewardedVideos.CreateAdUnitFromConfig(config, show.Placement, false) is not { } creative) return false;
        return Open(show, creative, new AdUnitRewardedHandler(common, this, show, creative),
            () => Track(rewardedVideos, creative.Config.Id, show.Placement));
    }

    /// <summary>A film is broken or missing, and the player shall not suffer for it. The film has been counted, so the picture is not.</summary>
    private bool TryShowStandIn(AdShow film) =>
        TryShowOwnInterstitial(film with { TrackInHistory = false, IsFallbackConfigUsed = true, AsRewardedVideoFallback = true, Error = null });

    private bool Open(AdShow show, Creative creative, IAdUnitHandler handler, Action? track = null)
    {
        if (windows.LoadAdWindow() is not { } window) return false;
        _show = show;
        if (show.TrackInHistory) track?.Invoke();
        window.Init(creative.Unit, handler);
        return true;
    }

    private void ShowInterstitialOfNetwork(AdShow show)
    {
        _show = show;
        if (show.TrackInHistory) Track(interstitials, "", show.Placement, isOffline: show.IsOfflineWatch);
        network!.ShowInterstitialAd(show.Placement, (reason, data) =>
        {
            if (!IsCurrent(show)) return;
            bool isShown = reason is CloseReason.Completed or CloseReason.Cancelled;
            if (!isShown && TryShowOwnInterstitial(show)) return;
            if (isShown) SendAdNetworkInterstitialEvents(show, data);
            CloseInterstitialWindow(show, !isShown, false);
        });
    }

    private void ShowRewardedVideoOfNetwork(AdShow show)
    {
        _show = show;
        if (show.TrackInHistory) Track(rewardedVideos, "", show.Placement);
        network!.ShowRewardedAd(show.Placement, (reason, data) =>
        {
            if (!IsCurrent(show)) return;
            bool isShown = reason is CloseReason.Completed or CloseReason.Cancelled;
            if (!isShown && TryShowOwnRewardedVideo(show)) return;
            if (isShown) SendAdNetworkRewardedEvents(show, data);
            CloseRewardedWindow(show, reason == CloseReason.Completed, !isShown);
        }, () => TellSeen(show));
    }

    /// <summary>The show is over. Everything is free again before anybody hears of it, so that they can begin the next.</summary>
    private void Answer(AdShow show, bool withReward)
    {
        _show = null;
        try
        {
            if (show.Type == AdType.RewardedVideo) OnRewardedVideoClosedEvent?.Invoke(withReward);
            else OnInterstitialAdClosedEvent?.Invoke();
        }
        catch (Exception exception)
        {
            common.Error(show.Type == AdType.RewardedVideo
                ? "Quarnel.AdSystem.FireRewardedClosedEvent: event handler exception = {0}"
                : "Quarnel.AdSystem.FireInterstitialAdClosedEvent: event handler exception = {0}", exception);
        }
    }
}
