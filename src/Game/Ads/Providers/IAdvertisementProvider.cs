namespace Tillory.Core.Controller.Ads;

/// <summary>Somebody who has ads to show: the game's own ad system, or a service from outside.</summary>
public interface IAdvertisementProvider
{
    bool IsInitialized { get; }
    bool IsShowingAd { get; }

    void Init();

    void Deinit();

    bool CanShowAd(AdType type);

    /// <summary>Fires <see cref="AdvertisementWatched"/> for an ad that counts as watched.</summary>
    /// <param name="onFinish">Hears once whether the player has earned what the ad was for, also when nothing could be shown.</param>
    /// <param name="source">What the ad is for, as analytics call it.</param>
    void ShowAd(AdType type, Action<bool>? onFinish, string source, AdvertisementWatchContext context);
}
