namespace Tillory.Core.Controller.Ads;

/// <summary>Remembers why it had no ad the last time.</summary>
public interface ILoadErrorProvider
{
    AdError? InterstitialLoadError { get; }
    AdError? RewardedVideoLoadError { get; }
}
