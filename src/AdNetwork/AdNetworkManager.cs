/*
 * Takes the game's wishes for ads, shows them and answers through the callback. Show looks for an
 * obstacle first; if there is none, LoadAndShow opens the window, takes an ad from the cache or
 * the server and waits until the handler reports the end, which Finish or Fail turns into a result
 * and an event. The constructor starts loading the remote config, and no ad is shown until that
 * has set the shared RuntimeState to Enabled. _isShowing keeps a second wish out while one is
 * being served.
 */
namespace Quarnel.VentrixAdNetwork.Internal;

/// <summary>Shows the network's ads, one at a time, and answers each wish exactly once.</summary>
internal sealed class AdNetworkManager : IAdNetwork
{
    private readonly AdCommonSettings _common;
    private readonly AdNetworkSettings _settings;
    private readonly AdNetworkHelper _helper;
    private readonly IAdWindowManager _windows;
    private readonly IServiceManager _services;
    private readonly IAdTracker _tracker;
    private readonly IServiceMonitor _monitor;
    private readonly CacheManager _cache;
    private readonly AnalyticsHandler _analytics;
    private readonly AppConfigProvider _apps;
    private readonly RuntimeState _state;
    private readonly UserDetector _user;

    private bool _isShowing;

    public AdNetworkManager(AdCommonSettings common, AdNetworkSettings settings, AdNetworkHelper helper, IAdWindowManager windows, IServiceManager services,
        IAdTracker tracker, IServiceMonitor monitor, CacheManager cache, AnalyticsHandler analytics, AppConfigProvider apps, RuntimeState state,
        UserDetector user, IIpResolver ip, RemoteConfigLoader remote)
    {
        (_common, _settings, _helper, _windows, _services, _tracker, _monitor) = (common, settings, helper, windows, services, tracker, monitor);
        (_cache, _analytics, _apps, _state, _user) = (cache, analytics, apps, state, user);
        if (settings.OnIpResolved is { } onIpResolved) ip.OnIpResolved += onIpResolved;
        // Set before the load below starts, or it could overwrite what the load has found. Without
        // an app config nothing is loaded, and the status stays like this.
        state.Status = AdNetworkStatus.ConfigNotYetReady;
        // The first question only makes it look.
        monitor.IsServiceAvailable(force: false);
        if (apps.CurrentConfig != null) LoadRemoteConfig(remote).Forget(helper);
    }

    /// <summary>
    /// Tells only that there is a config for this app. Whether ads are allowed is a matter of the
    /// status, which IsServiceAvailable looks at.
    /// </summary>
    public bool IsReadyToUse => _apps.CurrentConfig != null;

    public string ServiceKey => _tracker.ServiceKey;

    public void ShowInterstitialAd(string placementName, AdFinishCallback onAdFinish) =>
        Show(AdRequestType.Interstitial, placementName, onAdFinish).Forget(_helper);

    public void ShowRewardedAd(string placementName, AdFinishCallback onAdFinish, Action? onSeen = null) =>
        Show(AdRequestType.RewardedVideo, placementName, onAdFinish, onSeen).Forget(_helper);

    public bool IsServiceAvailable(bool force) => _state.Status == AdNetworkStatus.Enabled && _monitor.IsServiceAvailable(force);

    public void RegisterIAP(double price) => _analytics.SendRegisterIAPEvent(price);

    public void RegisterDLC(string id) => _analytics.SendRegisterDLCEvent(id);

    public void OverrideLanguage(SystemLanguage language) => _windows.Localization.OverrideLanguage(language);

    private async Task LoadRemoteConfig(RemoteConfigLoader remote)
    {
        RemoteConfig? config = await remote.LoadRemoteConfig();
        // The status comes before the event, because AnalyticsHandler sends it along. The user is
        // refreshed first too, since an empty advertising ID makes TrySendInitializationEvent
        // return without sending.
        _state.Status = DetectNetworkStatus(config);
        _common.Info("Quarnel.AdNetworkManager.OnRemoteConfigReady: networkStatus = {0}", _state.Status);
        await _user.Refresh();
        await _analytics.TrySendInitializationEvent(_user.AdvertisingId);
    }

    /// <summary>
    /// The first reason that applies wins. With a StartSession of 3, session 2 is still
    /// DisabledBySessionLimit and session 3 is Enabled; a negative StartSession sets no limit.
    /// </summary>
    private AdNetworkStatus DetectNetworkStatus(RemoteConfig? config) =>
        config == null ? AdNetworkStatus.ConfigUnavailable
        : !config.IsEnabled ? AdNetworkStatus.DisabledByConfig
        : config.StartSession >= 0 && _analytics.CurrentSessionIndex < config.StartSession ? AdNetworkStatus.DisabledBySessionLimit
        : AdNetworkStatus.Enabled;

    private async Task Show(AdRequestType type, string placementName, AdFinishCallback onAdFinish, Action? onSeen = null)
    {
        var request = new AdRequest(type, placementName, new RequestTimer(_common, _settings.LongestWait));
        if (FindObstacle() is { } obstacle)
        {
            Answer(onAdFinish, Fail(request, new AdFailure(obstacle, request.ToAdData()), isFromCache: false));
            return;
        }
        // Nothing is awaited between the check for obstacles and this line, so a wish that comes
        // during the loading finds the flag already set.
        _isShowing = true;
        ShowResult result = await LoadAndShow(request, onSeen);
        // The flag and the cache are cleared before the answer, because the callback may ask for
        // the next ad at once. Done afterwards, OnShowFinished could release the files of that
        // next ad.
        _isShowing = false;
        _cache.OnShowFinished();
        Answer(onAdFinish, result);
    }

    /// <summary>
    /// Null means that nothing is in the way. The window is loaded last, only when all else allows
    /// a show, and LoadAndShow relies on having seen here that it can be loaded.
    /// </summary>
    private CloseReason? FindObstacle()
    {
        try
        {
            return _isShowing || _windows.IsShowing ? CloseReason.NotAvailable
                : !IsReadyToUse ? CloseReason.NotSupported
                : _state.Status != AdNetworkStatus.Enabled ? CloseReason.DisabledByConfig
                : _windows.LoadAdWindow() == null ? CloseReason.Error_InvalidTemplate
                : null;
        }
        catch (Exception exception)
        {
            _common.LogExceptionCallback(exception);
            return CloseReason.Error_UnexpectedException;
        }
    }

    private async Task<ShowResult> LoadAndShow(AdRequest request, Action? onSeen)
    {
        CompleteAdResponse? ad = null;
        IAdWindow window = _windows.LoadAdWindow()!;
        try
        {
            window.InitLoader();
            // If loading or preparing throws, ad stays null, and the failure is reported as not
            // from the cache.
            ad = _cache.TryConsumeCachedItem(request.Type, request.PlacementName)
                ?? await _cache.PrepareFreshAd(await _services.ProcessAdRequest(request), request);
            // The window may have gone while the ad was awaited. This Cancelled is reported as a
            // failed ad, whereas a Cancelled from the handler passes through Finish as a watched
            // one.
            if (window.IsDestroyed) throw new AdFailure(CloseReason.Cancelled, request.ToAdData());
            var handler = new AdNetworkAdUnitHandler(_common, _settings, _windows, _tracker, ad, request.RequestTimer, onSeen);
            _tracker.LoadImpressionImage(ad.ImpressionUrl).Forget(_helper);
            window.Init(ad.ToAdUnit(), handler, seconds => request.RequestTimer.Record(RequestTimer.VideoPreparing, seconds));
            // The arguments are evaluated from left to right, so IsClicked is read only after the
            // ad has closed and includes a click made during the show.
            return Finish(request, ad, await handler.Closed, handler.IsClicked);
        }
        catch (Exception exception)
        {
            // Nobody else will close it. Another one may show somebody else's ad.
            if (!window.IsDestroyed && _windows.IsShowing) _windows.ReleaseAdWindow();
            if (exception is not AdFailure) _common.LogExceptionCallback(exception);
            // An AdFailure brings its own reason and data; anything else is logged above and
            // becomes Error_UnexpectedException.
            AdFailure failure = exception as AdFailure ?? new AdFailure(CloseReason.Error_UnexpectedException, request.ToAdData());
            return Fail(request, failure, ad is { IsCached: true });
        }
    }

    private ShowResult Finish(AdRequest request, CompleteAdResponse ad, CloseReason reason, bool isClicked)
    {
        AdData data = request.ToAdData() with
        {
            CompanyId = ad.AdCompanyId,
            AdSetId = ad.AdUnitId,
            CreativeType = ad.ToAdUnit().CreativeType,
            IsClicked = isClicked,
        };
        // Completed and Cancelled count as watched; any other reason goes out as a failure, with
        // the ad's company and creative already in the data.
        if (reason is not (CloseReason.Completed or CloseReason.Cancelled)) return Fail(request, new AdFailure(reason, data), ad.IsCached);
        _analytics.SendAdWatchedEvent(ad, isClicked, request.RequestTimer);
        return new ShowResult(reason, data);
    }

    /// <summary>
    /// Obstacles, exceptions and bad endings all come through here, so the event and the result
    /// carry the same reason. The event says it was not in the background, as somebody asked for
    /// this ad; failed preloads are reported by CacheManager.
    /// </summary>
    private ShowResult Fail(AdRequest request, AdFailure failure, bool isFromCache)
    {
        _common.Info("Quarnel.AdNetworkManager.HandleAdFinishError: reason = '{0}', isCacheUsed = '{1}'", failure.Reason, isFromCache);
        _analytics.SendAdFailedEvent(failure.Reason, failure.AdData, request.RequestTimer, isInBackground: false, isFromCache);
        return new ShowResult(failure.Reason, failure.AdData);
    }

    // Whatever the caller makes of it: it was told.
    private void Answer(AdFinishCallback onAdFinish, ShowResult result)
    {
        try
        {
            onAdFinish(result.Reason, result.Data);
        }
        catch (Exception exception)
        {
            _common.LogExceptionCallback(exception);
        }
    }

    private sealed record ShowResult(CloseReason Reason, AdData Data);
}
