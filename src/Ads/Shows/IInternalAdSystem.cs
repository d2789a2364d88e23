namespace Quarnel.AdSystem;

/// <summary>What the ad system does for those who look after a show.</summary>
internal interface IInternalAdSystem
{
    float GetCloseInterstitialButtonShowDelay(bool isFallbackConfigUsed);

    float GetCloseRewardedVideoFallbackDelay(bool isFallbackConfigUsed);

    /// <summary>Opens the ad's page.</summary>
    void ConsumeAdUnit(Creative creative);

    /// <summary>The ad's film is broken.</summary>
    void ForgetFilm(Creative creative);

    void ChangeBackgroundSoundMute(bool isMuted);

    /// <summary>The player may close the ad, and has earned what it was for.</summary>
    void TellSeen(AdShow show);

    void SendInterstitialAdClosedAnalyticsEvents(AdShow show, Creative creative, int clickCount, bool loadingError);

    void CloseInterstitialWindow(AdShow show, bool loadingError, bool withVideoFallbackReward);

    void SendRewardedClosedAnalyticsEvents(AdShow show, Creative creative, int clickCount, bool loadingError);

    void CloseRewardedWindow(AdShow show, bool withReward, bool loadingError);
}
