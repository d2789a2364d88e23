/*
 * Plays the part of the ad system so that a test decides when an ad can be shown, when a film has
 * been seen and when it closes. Both TryShow methods end in Show, which starts an ad and writes a
 * line to Notes; the ad then stays open until the test calls Close. SeeFilm and Close raise the
 * events that a listener waits for. Members that no test steers do nothing or give a fixed answer.
 */
using Quarnel.AdSystem;

namespace Tillory.Tests.Ads;

/// <summary>An ad system that does what a test says, and notes what it is told.</summary>
internal sealed class ScriptedAdSystem : IAdSystem
{
    public event Action? OnInterstitialAdClosedEvent;
    public event Action? OnRewardedVideoSeenEvent;
    public event Action<bool>? OnRewardedVideoClosedEvent;

    /// <summary>What it was asked to show and to count, one line each.</summary>
    public List<string> Notes { get; } = [];

    public bool IsReady { get; set; } = true;
    public bool IsOwnTurn { get; set; } = true;
    public bool IsShowingAd { get; private set; }
    public int TotalAdWatchedCount => 0;
    public int TotalAdInterstitialWatchedCount => 0;
    public int TotalAdRewardedWatchedCount => 0;
    public bool IsAdNetworkReadyToUse => false;

    public void SeeFilm() => OnRewardedVideoSeenEvent?.Invoke();

    /// <summary>
    /// Needs at least one note, for the last one tells which kind of ad is closing: "film for life"
    /// raises the rewarded event with isEarned, anything else the interstitial event, where
    /// isEarned is lost. A note added while a film runs would therefore send its end to the wrong
    /// listeners.
    /// </summary>
    public void Close(bool isEarned = true)
    {
        // Cleared before the events are raised, so that a listener can show the next ad from
        // inside its handler without being refused.
        IsShowingAd = false;
        if (Notes[^1].StartsWith("film")) OnRewardedVideoClosedEvent?.Invoke(isEarned);
        else OnInterstitialAdClosedEvent?.Invoke();
    }

    public void LoadGlobalState(string json) => Notes.Add("load " + json);

    public void Init() { }

    public void Destroy() { }

    public bool IsInterstitialReady() => IsReady;

    public bool IsRewardedVideoReady() => IsReady;

    public bool IsRewardedVideoLimitReached() => false;

    public bool ShouldShowNextInterstitial() => IsOwnTurn;

    public bool ShouldShowNextRewardedVideo() => IsOwnTurn;

    public bool TryShowInterstitial(string placementName, bool trackInHistory, bool isThirdPartyAdsAvailable, AdError? error) =>
        Show("postcard", placementName, trackInHistory, isThirdPartyAdsAvailable, error);

    public bool TryShowRewardedVideo(string placementName, bool trackInHistory, bool isThirdPartyAdsAvailable,
        Func<Dictionary<string, object?>>? eventProperties, AdError? error) =>
        Show("film", placementName, trackInHistory, isThirdPartyAdsAvailable, error);

    public void ForceShowInterstitial(string id) { }

    public void ForceShowRewardedVideo(string id) { }

    public void TrackThirdPartyInterstitialWatched(string placementName) => Notes.Add("count postcard of others");

    public void TrackThirdPartyRewardedWatched(string placementName) => Notes.Add("count film of others");

    public void MigrateUserProperties(int adInterstitialWatched, int adRewardedWatched, int totalWatched) { }

    public void SendThirdPartyInterstitialWatchEvents(string placementName, IReadOnlyDictionary<string, object?>? impressionData, AdError? error) { }

    public void SendThirdPartyRewardedWatchEvents(string placementName, IReadOnlyDictionary<string, object?>? impressionData, AdError? error) { }

    public DebugContainer CollectDebugInfo() => throw new NotSupportedException();

    public void RegisterIAP(double price) { }

    public void OverrideLanguage(SystemLanguage language) { }

    private bool Show(string what, string placement, bool isCounted, bool haveOthersOne, AdError? error)
    {
        // A second ad is refused without a note, so Notes holds only ads that began.
        if (IsShowingAd) return false;
        IsShowingAd = true;
        string why = error == null ? "" : $", others: {error.Description}";
        // A counted film for "life", with no ad from others and an error described as "no ads
        // available", gives "film for life, others: no ads available".
        Notes.Add($"{what} for {placement}{(isCounted ? "" : ", not counted")}{(haveOthersOne ? ", others have one" : "")}{why}");
        return true;
    }
}
