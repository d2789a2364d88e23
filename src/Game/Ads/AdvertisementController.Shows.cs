namespace Tillory.Core.Controller.Ads;

/// <content>Which ads can be shown now, and to whom.</content>
public sealed partial class AdvertisementController
{
    private AdPlacementsConfig _placements = new();

    /// <summary>Notes what the film brings that is shown now. Null when it brings nothing.</summary>
    private Action? _earn;

    public bool CanShowInterstitial => CanShowAdForType(AdType.Interstitial);

    public bool CanShowAdForType(AdType type)
    {
        if (ActiveProvider is { IsInitialized: false }) ActiveProvider.Init();
        return ActiveProvider?.CanShowAd(type) ?? false;
    }

    /// <summary>An ad can be offered at this place now.</summary>
    public bool CanShowRewardedAd(string placement) => CanShowAdForType(AdType.RewardAd) && CanShowAdForPlacement(placement);

    /// <summary>Whoever has paid for something is left alone at some places: at once, or from the next farm on.</summary>
    public bool CanShowAdForPlacement(string placement)
    {
        if (Find(_placements.RewardedAdPlacements, placement) is { } info)
            return info.PayerEnabled || !payerStatus.IsPayer || info.Delay && !payerStatus.PayerMovedFromStartFarm;
        Log.TraceErrorFormat(FarmLogTag.Ads, "Couldn't find rewarded ad placement info for name '{0}'", placement);
        return false;
    }

    /// <summary>Does nothing when there is no ad: <see cref="CanShowRewardedAd"/> says so before.</summary>
    /// <param name="onFinish">Hears whether the player has watched the ad to its end, and can show what that has brought.</param>
    /// <param name="reward">What the player gets for it. For analytics, as the next one.</param>
    /// <param name="onEarned">
    /// Comes once and before the other, as soon as the ad was seen to its end: to note in the saved game what the player has earned. The game may
    /// be closed while the ad still is on the screen.
    /// </param>
    public void ShowRewardedVideo(string placement, Action<bool> onFinish, RewardInfo? reward = null,
        UpgradesDeliveryAdvertisementWatchContext? delivery = null, Action? onEarned = null)
    {
        string source = GetAdPlacementAnalyticsName(placement);
        bool isEarned = false;
        Action earn = _earn = () =>
        {
            if (isEarned) return;
            isEarned = true;
            if (onEarned == null) return;
            SafeCallWrapper.Call(onEarned, $"AdvertisementController.ShowRewardedVideo({source}): onEarned");
            Owner.UploadSoon();
        };
        bool isShown = TryShowAd(AdType.RewardAd, isWatched =>
        {
            if (isWatched) earn();
            if (_earn == earn) _earn = null;
            onFinish(isEarned);
        }, source, new AdvertisementWatchContext { RewardInfo = reward, UpgradesDeliveryContext = delivery });
        if (!isShown) _earn = null;
    }

    /// <summary>How analytics call a place. Empty for one that the configs do not know.</summary>
    public string GetAdPlacementAnalyticsName(string placement)
    {
        AdPlacementInfo? info = Find(_placements.RewardedAdPlacements, placement) ?? Find(_placements.InterstitialAdPlacements, placement);
        if (info == null) Log.TraceErrorFormat(FarmLogTag.Ads, "Couldn't find ad placement info for name '{0}'", placement);
        return info?.AnalyticsName ?? "";
    }

    private static AdPlacementInfo? Find(List<AdPlacementInfo> places, string name) => places.Find(place => place.Placement == name);

    /// <summary>False when there is no ad. Then nobody is called back.</summary>
    private bool TryShowAd(AdType type, Action<bool>? onFinish, string source, AdvertisementWatchContext context)
    {
        if (!CanShowAdForType(type)) return false;
        ActiveProvider!.ShowAd(type, isEarned => CallSafely(onFinish, isEarned, type, source), source, context);
        return true;
    }

    /// <summary>An error of whoever gets the answer must not reach whoever shows the ads.</summary>
    private static void CallSafely(Action<bool>? onFinish, bool isEarned, AdType type, string source)
    {
        if (onFinish != null) SafeCallWrapper.Call(() => onFinish(isEarned), $"AdvertisementController.TryShowAd({type},{source}): onFinish");
    }
}
