namespace Quarnel.AdCommon;

/// <summary>Whoever opens the ad window: it says how the window behaves, and is told what the player does.</summary>
public interface IAdUnitHandler
{
    /// <summary>Seconds until the ad can be closed. None: as long as the film.</summary>
    float? GetCloseAdButtonShowTimer(AdUnit adUnit);

    /// <summary>Seconds that the player has waited already. They count as seen.</summary>
    float GetLoadingDelay(AdUnit adUnit);

    bool IsClosableByBackButton(AdUnit adUnit);

    /// <summary>Whether there is a page to open. Without one the window offers none.</summary>
    bool HasAdUrl(AdUnit adUnit);

    /// <summary>Whoever has seen the ad gets something for it.</summary>
    bool IsRewarded(AdUnit adUnit);

    /// <summary>The player wants to see that page.</summary>
    void OpenAdUrl(AdUnit adUnit);

    /// <summary>From now on the player can close the ad, and whoever was promised something for it has earned that.</summary>
    void OnSeen(AdUnit adUnit);

    /// <summary>The ad is over. The handler lets go of the window, through the manager that it came from.</summary>
    void OnClose(AdUnit adUnit, CloseReason reason);

    /// <summary>The window has forgotten the ad.</summary>
    void Release();
}
