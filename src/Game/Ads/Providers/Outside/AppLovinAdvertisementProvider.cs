namespace Tillory.Core.Controller.Ads.AppLovin;

/// <summary>Ads of many networks, on phones. Keeps one of each type loaded. An ad counts as watched as soon as it is seen.</summary>
/// <param name="sdk">Null where the platform has none. Then there are no ads.</param>
public sealed class AppLovinAdvertisementProvider(AdvertisementController ads, DefsController defs, IAppLovinSdk? sdk)
    : IAdvertisementProvider, ILoadErrorProvider, IAppLovinListener
{
    private readonly AppLovinAdUnit _interstitial = new(AdType.Interstitial, Configs.Current.AppLovinInterstitialAdUnitId);
    private readonly AppLovinAdUnit _rewarded = new(AdType.RewardAd, Configs.Current.AppLovinRewardedVideoAdUnitId);
    private readonly Dictionary<string, object?> _lastImpressionData = [];
    private ActiveAdContext? _active;

    public bool IsInitialized { get; private set; }
    public bool IsShowingAd => _active != null;
    public AdError? InterstitialLoadError => _interstitial.Error;
    public AdError? RewardedVideoLoadError => _rewarded.Error;

    private AppLovinAdUnit[] Units => [_interstitial, _rewarded];

    public void Init()
    {
        if (sdk == null || sdk.Listener == this) return;
        sdk.Listener = this;
        EngineContext.AddUpdateCallbackSafe(Update);
        sdk.Initialize(Configs.Current.AppLovinSdkKey, isVerbose: !Configs.IsProd);
    }

    public void Deinit()
    {
        if (sdk == null) return;
        sdk.Listener = null;
        EngineContext.RemoveUpdateCallbackSafe(Update);
    }

    public bool CanShowAd(AdType type) => IsInitialized && !IsShowingAd && sdk!.IsReady(Get(type).Id);

    public void ShowAd(AdType type, Action<bool>? onFinish, string source, AdvertisementWatchContext context)
    {
        if (!CanShowAd(type))
        {
            if (sdk != null) Log.TraceErrorFormat(FarmLogTag.AppLovin, "Can't show ad '{0}'", type);
            onFinish?.Invoke(false);
            return;
        }
        _active = new ActiveAdContext(type, onFinish, source, context);
        sdk!.Show(Get(type).Id);
    }

    public void OnInitialized()
    {
        if (IsInitialized) return;
        IsInitialized = true;
        foreach (AppLovinAdUnit unit in Units) sdk!.Load(unit.Id);
    }

    public void OnLoaded(string adUnitId) => Find(adUnitId)?.OnLoaded();

    public void OnLoadFailed(string adUnitId) => Find(adUnitId)?.OnLoadFailed();

    public void OnDisplayed(string adUnitId) => Finish(success: true);

    public void OnDisplayFailed(string adUnitId, AdError error)
    {
        if (Find(adUnitId) is not { } unit) return;
        unit.Error = error;
        EndActive();
        sdk!.Load(unit.Id);
    }

    public void OnRewardReceived(string adUnitId) => Finish(success: true);

    public void OnHidden(string adUnitId)
    {
        EndActive();
        sdk!.Load(adUnitId);
    }

    public void OnRevenuePaid(string adUnitId, AppLovinAdInfo ad)
    {
        if (Find(adUnitId) is not { } unit) return;
        float before = ads.LifetimeTotalAdRevenue;
        if (unit.Type == AdType.RewardAd) ads.AddRewardedAdRevenue((float)ad.Revenue);
        else ads.AddInterstitialAdRevenue((float)ad.Revenue);
        RememberImpression(adUnitId, ad);
        AdRevenueReport.Tell(adUnitId, ad, before, ads.LifetimeTotalAdRevenue);
        FacebookAnalyticsService.TryLogRevenue(ad.Revenue, defs);
    }

    private AppLovinAdUnit Get(AdType type) => type == AdType.RewardAd ? _rewarded : _interstitial;

    private AppLovinAdUnit? Find(string id) => Units.FirstOrDefault(unit => unit.Id == id);

    private void Update()
    {
        foreach (AppLovinAdUnit unit in Units)
            if (unit.IsRetryDue(Time.Delta)) sdk!.Load(unit.Id);
    }

    private void RememberImpression(string adUnitId, AppLovinAdInfo ad)
    {
        _lastImpressionData.Clear();
        _lastImpressionData["adUnit"] = adUnitId;
        _lastImpressionData["adFormat"] = ad.AdFormat;
        _lastImpressionData["adNetwork"] = ad.NetworkName;
        _lastImpressionData["country"] = ad.CountryCode;
        _lastImpressionData["placement"] = ad.Placement;
        _lastImpressionData["adNetwork_placement"] = ad.NetworkPlacement;
        _lastImpressionData["revenue"] = ad.Revenue;
        _lastImpressionData["precision"] = ad.RevenuePrecision;
        _lastImpressionData["dspName"] = ad.DspName;
        _lastImpressionData["creative_id"] = ad.CreativeId;
        _lastImpressionData["lifetimeRevenue"] = ads.LifetimeTotalAdRevenue;
        _lastImpressionData["intLifetimeRevenue"] = ads.LifetimeInterstitialAdRevenue;
        _lastImpressionData["rewardedLifetimeRevenue"] = ads.LifetimeRewardedAdRevenue;
    }

    private void Finish(bool success)
    {
        if (_active is not { } ad)
        {
            Log.TraceError(FarmLogTag.AppLovin, "OnActiveAdvertisementFinished: Active ad context is null");
            return;
        }
        if (ad.Success != null) return;
        ad.Success = success;
        if (success)
        {
            EventManager.Fire(AdvertisementWatched.FromOutside(
                ad.AdType, ad.Source, ad.AdWatchContext, new Dictionary<string, object?>(_lastImpressionData), Get(ad.AdType).Error));
        }
        ad.OnFinish?.Invoke(success);
    }

    /// <summary>One that nobody has seen brings nothing. The next ad may begin as soon as that is told.</summary>
    private void EndActive()
    {
        ActiveAdContext? ended = _active;
        _active = null;
        _lastImpressionData.Clear();
        if (ended is { Success: null }) ended.OnFinish?.Invoke(false);
    }
}
