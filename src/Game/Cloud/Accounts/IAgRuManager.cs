namespace Tillory.Core.Controller;

/// <summary>The page of a games portal around the game.</summary>
public interface IAgRuManager
{
    bool IsInitialized { get; }
    bool IsAuthorized { get; }

    /// <summary>Null until the portal tells who plays.</summary>
    AgRuPlayerInfo? CurPlayerInfo { get; }

    /// <summary>Asks the player to log in there.</summary>
    void Authorize();

    /// <summary>Writes to the page's console what the portal knows of the player, but not the key.</summary>
    void PrintSdkOptions();

    void ShowAd(string campaign);

    void RegisterSdkAdResponseHandler(IAgRuSdkAdResponseHandler handler);

    void ResetSdkAdResponseHandler();
}
