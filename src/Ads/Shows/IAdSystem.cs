namespace Quarnel.AdSystem;

/// <summary>Our own ads: when they are due, which ones, and how often. What it shows is over with exactly one of the two events.</summary>
public interface IAdSystem
{
    event Action? OnInterstitialAdClosedEvent;

    /// <summary>The player has earned what was promised, and still looks at the end of the show.</summary>
    event Action? OnRewardedVideoSeenEvent;

    /// <summary>True when the player has earned what was promised.</summary>
    event Action<bool>? OnRewardedVideoClosedEvent;

    int TotalAdWatchedCount { get; }
    int TotalAdInterstitialWatchedCount { get; }
    int TotalAdRewardedWatchedCount { get; }
    bool IsAdNetworkReadyToUse { get; }

    /// <summary>Between a show that was accepted and its event. All other shows are refused meanwhile.</summary>
    bool IsShowingAd { get; }

    /// <summary>Takes what the save callback was given.</summary>
    void LoadGlobalState(string json);

    /// <summary>Begins anew when it has been called before.</summary>
    void Init();

    void Destroy();

    bool IsInterstitialReady();

    bool IsRewardedVideoReady();

    /// <summary>The player has watched as many of our films as the rules allow for today or this week.</summary>
    bool IsRewardedVideoLimitReached();

    /// <summary>Whether it is our turn, or that of ads from outside.</summary>
    bool ShouldShowNextInterstitial();

    /// <inheritdoc cref="ShouldShowNextInterstitial"/>
    bool ShouldShowNextRewardedVideo();

    /// <summary>False, and no event, when nothing is shown.</summary>
    /// <param name="error">Why there was no ad from outside. Analytics want to know.</param>
    bool TryShowInterstitial(string placementName, bool trackInHistory, bool isThirdPartyAdsAvailable, AdError? error);

    /// <inheritdoc cref="TryShowInterstitial"/>
    /// <param name="eventProperties">What analytics get besides, asked when the ad is over.</param>
    bool TryShowRewardedVideo(string placementName, bool trackInHistory, bool isThirdPartyAdsAvailable,
        Func<Dictionary<string, object?>>? eventProperties, AdError? error);

    /// <summary>For makers: shows this one, whatever the rules say.</summary>
    void ForceShowInterstitial(string id);

    /// <inheritdoc cref="ForceShowInterstitial"/>
    void ForceShowRewardedVideo(string id);

    void TrackThirdPartyInterstitialWatched(string placementName);

    void TrackThirdPartyRewardedWatched(string placementName);

    /// <summary>Takes over what was counted before there was this system.</summary>
    void MigrateUserProperties(int adInterstitialWatched, int adRewardedWatched, int totalWatched);

    void SendThirdPartyInterstitialWatchEvents(string placementName, IReadOnlyDictionary<string, object?>? impressionData, AdError? error);

    void SendThirdPartyRewardedWatchEvents(string placementName, IReadOnlyDictionary<string, object?>? impressionData, AdError? error);

    DebugContainer CollectDebugInfo();

    void RegisterIAP(double price);

    void OverrideLanguage(SystemLanguage language);
}

/// <summary>Why somebody had no ad.</summary>
public sealed record AdError(string Code, string Description);
