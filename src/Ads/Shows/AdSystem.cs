namespace Quarnel.AdSystem;

/// <summary>Decides what is shown, and sees to it that each show is answered.</summary>
internal sealed partial class AdSystem(AdCommonSettings common, AdSystemSettings settings, AdSystemRuntimeStateHolder holder,
    AdSystemGlobalStateManager history, AdSystemDeviceStateManager device, AdSystemResourceManager resources, AdSystemInterstitialLogic interstitials,
    AdSystemRewardedLogic rewardedVideos, AdSystemAnalytics analytics, IAdWindowManager windows, IAdNetwork? network) : IAdSystem, IInternalAdSystem
{
    public event Action? OnInterstitialAdClosedEvent;
    public event Action? OnRewardedVideoSeenEvent;
    public event Action<bool>? OnRewardedVideoClosedEvent;

    public int TotalAdWatchedCount => history.State.TotalThirdPartyBaseCount + TotalAdInterstitialWatchedCount + TotalAdRewardedWatchedCount;
    public int TotalAdInterstitialWatchedCount => CountAll(interstitials.History);
    public int TotalAdRewardedWatchedCount => CountAll(rewardedVideos.History);
    public bool IsAdNetworkReadyToUse => network?.IsReadyToUse == true;
    public bool IsShowingAd => _show != null;

    private bool IsFeatureEnabled => settings.IsFeatureEnabledCallback();

    private bool IsAdNetworkEnabled => settings.IsAdNetworkEnabledCallback() && IsAdNetworkReadyToUse;

    private bool IsPlayerWhale => holder.Config.WhaleRevenue >= 0 && settings.TotalMoneySpentCallback?.Invoke() > holder.Config.WhaleRevenue;

    private string PlayerPayingType =>
        settings.IsPlayerPayerCallback is not { } isPayer || settings.TotalMoneySpentCallback == null ? "unknown"
        : IsPlayerWhale ? "whale"
        : isPayer() ? "paying"
        : "not_paying";

    public void Init()
    {
        Destroy();
        device.LoadDeviceState();
        holder.State = new AdSystemRuntimeState { ShouldLoadRemoteConfig = settings.DownloadRemoteConfigImmediately };
        holder.Helper = AdSystemHelper.Initialize(Update);
        resources.LoadEmbeddedConfig();
        history.LoadGlobalStateFromDevice();
    }

    public void Destroy()
    {
        if (holder.Helper == null) return;
        holder.Helper.Node.Destroy();
        holder.Helper = null;
        resources.AbortDownloads();
        holder.State = new AdSystemRuntimeState();
        windows.DestroyAllWindows();
        // Whoever waits for the show would do so for ever.
        if (_show != null) Answer(_show, false);
    }

    public void LoadGlobalState(string json) => history.LoadGlobalState(json);

    public void TrackThirdPartyInterstitialWatched(string placementName) => Track(interstitials, "", placementName, isThirdParty: true);

    public void TrackThirdPartyRewardedWatched(string placementName) => Track(rewardedVideos, "", placementName, isThirdParty: true);

    public void MigrateUserProperties(int adInterstitialWatched, int adRewardedWatched, int totalWatched)
    {
        common.Info("Quarnel.AdSystem.MigrateUserProperties: adInterstitialWatched = {0}, adRewardedWatched = {1}, totalWatched = {2}",
            adInterstitialWatched, adRewardedWatched, totalWatched);
        interstitials.History.TotalThirdPartyCount = adInterstitialWatched;
        rewardedVideos.History.TotalThirdPartyCount = adRewardedWatched;
        history.State.TotalThirdPartyBaseCount = totalWatched;
        history.SaveGlobalState();
        SetUserProperties();
    }

    public void RegisterIAP(double price)
    {
        if (IsAdNetworkEnabled) network!.RegisterIAP(price);
    }

    public void OverrideLanguage(SystemLanguage language)
    {
        windows.Localization.OverrideLanguage(language);
        if (IsAdNetworkEnabled) network!.OverrideLanguage(language);
    }

    private static int CountAll(AdHistory history) => history.InternalWatchCount + history.ThirdPartyWatchCount;

    private void Track<T>(AdSystemCommonLogic<T> logic, string id, string placementName, bool isThirdParty = false, bool isOffline = false)
        where T : AdCommonConfig
    {
        history.FlushHistory();
        logic.TrackAdWatched(id, placementName, isThirdParty, isOffline);
        history.SaveGlobalState();
    }

    private void Update()
    {
        bool isReachable = CheckInternet();
        resources.UpdateTimers(Time.UnscaledDelta);
        if (!isReachable || !IsFeatureEnabled) return;
        resources.TryLoadRemoteConfig();
        resources.TryLoadRemoteResources();
    }

    private bool CheckInternet()
    {
        bool isReachable = common.IsInternetReachable;
        if (isReachable != holder.State.WaitInternetBecameReachable) return isReachable;
        holder.State.WaitInternetBecameReachable = !isReachable;
        if (isReachable) resources.ResumeDownloads();
        else
        {
            common.Warning("Quarnel.AdSystem.PerformInternetReachableCheck: internet not reachable, "
                + "skip download & wait for internet to became reachable");
        }
        return isReachable;
    }
}
