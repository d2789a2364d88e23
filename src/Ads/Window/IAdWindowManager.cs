namespace Quarnel.AdCommon;

/// <summary>Has the one window in which all ads are shown.</summary>
public interface IAdWindowManager
{
    LocalizationManager Localization { get; }

    /// <summary>The window covers the game.</summary>
    bool IsShowing { get; }

    /// <summary>None, after a report, when there is no such template.</summary>
    IAdWindow? LoadAdWindow();

    /// <summary>Hides the window. It is an error to call this when there is none.</summary>
    void ReleaseAdWindow();

    /// <summary>Hides the window if there is one.</summary>
    void TryReleaseAdWindow();

    void DestroyAllWindows();

    /// <summary>
    /// For who hears that the back key was released: whether it was meant for an ad, which hears the press and may be gone by now.
    /// </summary>
    bool TakesBackKey();
}
