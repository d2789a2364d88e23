namespace Tillory.Core.Controller.Ads.AgRu;

/// <summary>Ads of the games portal around the game. The game is silent meanwhile.</summary>
/// <param name="portal">Null outside of it. Then there are no ads.</param>
public sealed class AgRuAdvertisementProvider(IAgRuManager? portal) : IAdvertisementProvider, IAgRuSdkAdResponseHandler
{
    private static readonly Dictionary<AdType, string> Campaigns = new() { [AdType.RewardAd] = "rewarded", [AdType.Interstitial] = "default" };

    private ActiveAdContext? _active;

    public bool IsInitialized => portal is { IsInitialized: true };
    public bool IsShowingAd => _active != null;

    public void Init() => portal?.RegisterSdkAdResponseHandler(this);

    public void Deinit() => portal?.ResetSdkAdResponseHandler();

    public bool CanShowAd(AdType type) => IsInitialized && !IsShowingAd && Campaigns.ContainsKey(type);

    public void ShowAd(AdType type, Action<bool>? onFinish, string source, AdvertisementWatchContext context)
    {
        if (!CanShowAd(type))
        {
            if (portal != null) Log.TraceErrorFormat(FarmLogTag.Ads, "ShowAd: ad type '{0}' can't be shown", type);
            onFinish?.Invoke(false);
            return;
        }
        _active = new ActiveAdContext(type, onFinish, source, context);
        EventManager.Fire(new VideoAdMuteChanged(true));
        portal!.ShowAd(Campaigns[type]);
    }

    public void OnAdShowComplete(string rawResult)
    {
        if (_active is { } ad) CompleteAdShow(ad, IsEarned(rawResult, ad.AdType));
        else Log.TraceError(FarmLogTag.Ads, "OnAdShowComplete: ad shown, but no ad is active");
    }

    public void OnAdShowError(string error)
    {
        if (_active is { } ad) CompleteAdShow(ad, isEarned: false);
        else Log.TraceError(FarmLogTag.Ads, "OnAdShowError: ad shown, but no ad is active");
    }

    /// <summary>The portal must say that this very kind of ad was shown.</summary>
    private static bool IsEarned(string rawResult, AdType type)
    {
        if (!JsonUtils.Serializer.TryParse(rawResult, out AdShownResponseDto? answer) || answer == null)
        {
            Log.TraceErrorFormat(FarmLogTag.Ads, "OnAdShowComplete: ad shown, but its result is no answer: '{0}'", rawResult);
            return false;
        }
        if (answer.Type == Campaigns[type]) return type != AdType.RewardAd || answer.Reward;
        Log.TraceErrorFormat(FarmLogTag.Ads, "OnAdShowComplete: ad shown, but ad type '{0}' is not equal to active ad type '{1}'", answer.Type, type);
        return false;
    }

    private void CompleteAdShow(ActiveAdContext ad, bool isEarned)
    {
        _active = null;
        EventManager.Fire(new VideoAdMuteChanged(false));
        if (isEarned) EventManager.Fire(AdvertisementWatched.FromOutside(ad.AdType, ad.Source, ad.AdWatchContext));
        ad.OnFinish?.Invoke(isEarned);
    }

    private sealed class AdShownResponseDto
    {
        public string Type { get; init; } = "";
        public bool Reward { get; init; }
    }
}
