namespace Tillory.Core.Controller.Ads;

/// <summary>The client of a service with films only. Calls back on the main thread.</summary>
public interface IVungleSdk
{
    event Action<bool>? Initialized;

    /// <summary>True when the film was seen to its end.</summary>
    event Action<string, bool>? AdFinished;

    void Init(string appId, bool isVerbose);

    bool IsAdAvailable(string placementId);

    void LoadAd(string placementId);

    void PlayAd(string placementId);
}
