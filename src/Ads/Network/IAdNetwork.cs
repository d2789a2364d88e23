namespace Quarnel.VentrixAdNetwork;

/// <summary>Ads that others pay for. It shows them in the same window, and answers each request once, perhaps before the call returns.</summary>
public interface IAdNetwork
{
    bool IsReadyToUse { get; }

    /// <summary>What analytics call it.</summary>
    string ServiceKey { get; }

    void ShowInterstitialAd(string placementName, AdFinishCallback onAdFinish);

    /// <param name="onSeen">The player may close the ad, and has earned what it was for.</param>
    void ShowRewardedAd(string placementName, AdFinishCallback onAdFinish, Action? onSeen = null);

    /// <param name="force">Asks the server again instead of trusting the last answer.</param>
    bool IsServiceAvailable(bool force);

    void RegisterIAP(double price);

    void RegisterDLC(string id);

    void OverrideLanguage(SystemLanguage language);
}

public delegate void AdFinishCallback(CloseReason reason, AdData data);
