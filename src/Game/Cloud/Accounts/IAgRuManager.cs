namespace Tillory.Core.Controller;

/// <summary>The page of a games portal around the game.</summary>
public interface IAgRuManager
{
    bool IsInitialized { get; }
    bool IsAuthorized { get; }

    /// <summary>Null until the portal tells who plays.</summary>
    AgRuPlayerInfo? CurPlayerInfo { get; }

    void ShowAd(string campaign);

    void RegisterSdkAdResponseHandler(IAgRuSdkAdResponseHandler handler);

    void ResetSdkAdResponseHandler();
}
