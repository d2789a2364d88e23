namespace Tillory.Core.Controller.Ads;

/// <remarks>Saves count ads by these names.</remarks>
public enum AdType
{
    /// <summary>The player asks for it, and gets something for it.</summary>
    RewardAd = 0,

    Interstitial = 1,
}
