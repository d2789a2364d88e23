namespace Tillory.Core.Controller.Ads;

/// <summary>Shows the ads of the game's own ad system, one at a time.</summary>
public sealed class AdSystemAdvertisementProvider(IAdSystem adSystem) : IAdvertisementProvider
{
    private const string Refused = "AdSystemAdvertisementProvider.ShowAd: failed to show {0} for placement '{1}' without fallbacks";

    /// <summary>Null while this provider shows nothing. Another one may use the same ad system.</summary>
    private ActiveAdContext? _running;

    public bool IsInitialized => true;
    public bool IsShowingAd => _running != null;

    /// <summary>The ad system counts what it shows here as its own.</summary>
    public bool TrackInHistory { get; init; } = true;

    /// <summary>Why there is no ad from outside. For analytics.</summary>
    public AdError? LatestError { get; set; }

    public bool IsThirdPartyAdsAvailable { get; set; }

    public void Init()
    {
        adSystem.OnInterstitialAdClosedEvent += OnInterstitialClosed;
        adSystem.OnRewardedVideoSeenEvent += OnRewardedVideoSeen;
        adSystem.OnRewardedVideoClosedEvent += OnRewardedVideoClosed;
        adSystem.Init();
    }

    public void Deinit()
    {
        adSystem.OnInterstitialAdClosedEvent -= OnInterstitialClosed;
        adSystem.OnRewardedVideoSeenEvent -= OnRewardedVideoSeen;
        adSystem.OnRewardedVideoClosedEvent -= OnRewardedVideoClosed;
        adSystem.Destroy();
    }

    public bool CanShowAd(AdType type) => type switch
    {
        AdType.RewardAd => adSystem.IsRewardedVideoReady(),
        AdType.Interstitial => adSystem.IsInterstitialReady(),
        _ => false,
    };

    public void ShowAd(AdType type, Action<bool>? onFinish, string source, AdvertisementWatchContext context)
    {
        if (IsShowingAd || adSystem.IsShowingAd || !CanShowAd(type))
        {
            onFinish?.Invoke(false);
            return;
        }
        _running = new ActiveAdContext(type, onFinish, source, context);
        if (TryShow(_running)) return;
        Log.TraceErrorFormat(FarmLogTag.Ads, Refused, type == AdType.RewardAd ? "rewarded video" : "interstitial", source);
        Finish(false);
    }

    private static Dictionary<string, object?> Describe(AdvertisementWatchContext context)
    {
        var properties = new Dictionary<string, object?>();
        AdRewardedVideo.EnrichAdWatchContextData(properties, context);
        return properties;
    }

    private bool TryShow(ActiveAdContext ad) => ad.AdType == AdType.RewardAd
        ? adSystem.TryShowRewardedVideo(ad.Source, TrackInHistory, IsThirdPartyAdsAvailable, () => Describe(ad.AdWatchContext), LatestError)
        : adSystem.TryShowInterstitial(ad.Source, TrackInHistory, IsThirdPartyAdsAvailable, LatestError);

    private void OnInterstitialClosed() => OnClosed(AdType.Interstitial, isEarned: true);

    private void OnRewardedVideoSeen()
    {
        if (_running is { AdType: AdType.RewardAd }) EventManager.Fire(new AdvertisementSeen());
    }

    private void OnRewardedVideoClosed(bool isEarned) => OnClosed(AdType.RewardAd, isEarned);

    private void OnClosed(AdType type, bool isEarned)
    {
        if (_running is not { } ad || ad.AdType != type) return;
        EventManager.Fire(AdvertisementWatched.FromAdSystem(ad.AdType, ad.Source, ad.AdWatchContext));
        Finish(isEarned);
    }

    /// <summary>Whoever is told may show the next ad at once.</summary>
    private void Finish(bool isEarned)
    {
        Action<bool>? onFinish = _running?.OnFinish;
        _running = null;
        onFinish?.Invoke(isEarned);
    }
}
