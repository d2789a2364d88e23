namespace Tillory.Core.Controller.Ads;

/// <summary>Lets the game's own ad system and a service from outside take turns. The ad system keeps the count of both.</summary>
/// <param name="isAdSystemEnabled">Asked each time. While it says no, all ads come from outside.</param>
public sealed class AdSystemAdvertisementProviderWrapper(IAdvertisementProvider thirdParty, IAdSystem adSystem, Func<bool> isAdSystemEnabled)
    : IAdvertisementProvider, IAdvertisementProviderWrapper
{
    private readonly AdSystemAdvertisementProvider _own = new(adSystem);

    public IAdvertisementProvider AdSystemProvider => _own;
    public IAdvertisementProvider ThirdPartyProvider => thirdParty;
    public bool IsInitialized => thirdParty.IsInitialized || _own.IsInitialized;
    public bool IsShowingAd => thirdParty.IsShowingAd || _own.IsShowingAd;

    public void Init()
    {
        thirdParty.Init();
        _own.Init();
    }

    public void Deinit()
    {
        thirdParty.Deinit();
        _own.Deinit();
    }

    /// <summary>An ad that the player asks for comes from the ad system only when it is its turn; any other also when nobody else has one.</summary>
    public bool CanShowAd(AdType type) =>
        thirdParty.CanShowAd(type) || isAdSystemEnabled() && (type != AdType.RewardAd || IsOwnTurn(type)) && _own.CanShowAd(type);

    public void ShowAd(AdType type, Action<bool>? onFinish, string source, AdvertisementWatchContext context)
    {
        bool canOthers = thirdParty.CanShowAd(type);
        if (isAdSystemEnabled() && _own.CanShowAd(type) && (!canOthers || IsOwnTurn(type)))
        {
            _own.IsThirdPartyAdsAvailable = canOthers;
            _own.LatestError = canOthers ? null : GetLoadError(type);
            _own.ShowAd(type, onFinish, source, context);
            return;
        }
        thirdParty.ShowAd(type, onFinish, source, context);
        if (type == AdType.RewardAd) adSystem.TrackThirdPartyRewardedWatched(source);
        else adSystem.TrackThirdPartyInterstitialWatched(source);
    }

    private bool IsOwnTurn(AdType type) => type == AdType.RewardAd ? adSystem.ShouldShowNextRewardedVideo() : adSystem.ShouldShowNextInterstitial();

    private AdError GetLoadError(AdType type)
    {
        var errors = thirdParty as ILoadErrorProvider;
        return (type == AdType.RewardAd ? errors?.RewardedVideoLoadError : errors?.InterstitialLoadError) ?? new AdError("", "no ads available");
    }
}
