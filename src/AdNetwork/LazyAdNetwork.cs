/*
 * Stands in front of an ad network that can be switched off. Calls go through the Network
 * property, which asks isEnabled anew and makes the real object on the first yes. While it is off,
 * ads finish at once with DisabledByConfig and questions get false or an empty text.
 */
namespace Quarnel.VentrixAdNetwork;

/// <summary>Makes the network when it is first asked while it is switched on. Until then there is no object, no request and no file of it.</summary>
public sealed class LazyAdNetwork(Func<bool> isEnabled, Func<IAdNetwork> create) : IAdNetwork
{
    private IAdNetwork? _made;

    public bool IsReadyToUse => Network?.IsReadyToUse == true;

    public string ServiceKey => Network?.ServiceKey ?? "";

    /// <summary>
    /// Switching off hides an object that was made but does not drop it: switched on again, the
    /// same one answers. If create throws, nothing is stored and the next call tries again.
    /// </summary>
    private IAdNetwork? Network => isEnabled() ? _made ??= create() : null;

    public void ShowInterstitialAd(string placementName, AdFinishCallback onAdFinish)
    {
        if (Network is { } network) network.ShowInterstitialAd(placementName, onAdFinish);
        else onAdFinish(CloseReason.DisabledByConfig, AdData.ErrorForPlacement("Interstitial", placementName));
    }

    public void ShowRewardedAd(string placementName, AdFinishCallback onAdFinish, Action? onSeen = null)
    {
        if (Network is { } network) network.ShowRewardedAd(placementName, onAdFinish, onSeen);
        else onAdFinish(CloseReason.DisabledByConfig, AdData.ErrorForPlacement("RewardedVideo", placementName));
    }

    public bool IsServiceAvailable(bool force) => Network?.IsServiceAvailable(force) == true;

    /// <summary>
    /// While the network is off the call is dropped, not kept for later.
    /// </summary>
    public void RegisterIAP(double price) => Network?.RegisterIAP(price);

    public void RegisterDLC(string id) => Network?.RegisterDLC(id);

    public void OverrideLanguage(SystemLanguage language) => Network?.OverrideLanguage(language);
}
