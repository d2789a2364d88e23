/*
 * Opens each window by handing its type and an Init callback to the inherited show methods; what
 * the window needs comes mostly from GameState.Instance. Two methods decide first: one starts the
 * next level only if no window is there, the other picks a warning from the state of the saved
 * game.
 */
using Tillory.MainMenu;

namespace Tillory.Ui;

/// <summary>Opens the windows of the main menu.</summary>
public sealed class MainMenuWindowsHelper(WindowManager windowManager) : BaseWindowsHelper(windowManager)
{
    /// <summary>
    /// Made once, with the GameState that exists when the helper is created; the methods that need
    /// the state ask for Instance again when they run.
    /// </summary>
    protected override IRewardProcessor RewardProcessor { get; } = new CommonRewardProcessor(GameState.Instance);

    public void TryStartNextLevel()
    {
        ProgressController progress = GameState.Instance.ProgressController;
        // NextLevelId goes first; only when it is null does NextRegularLevelId take its place.
        if (!HasWindows) TryShowPlayWindow(progress.NextLevelId ?? progress.NextRegularLevelId);
    }

    public void TryShowSettingsWindow() => ShowSingleWindowAndContinue<SettingsWindow>(window => window.Init(this, GameState.Instance));

    public void TryShowLanguageWindow() => ShowWindowAndContinue<LanguageWindow>(static window => window.Init(GameState.Instance.LocaleController));

    /// <param name="playerId">Empty for who is not logged in.</param>
    public void TryShowAboutWindow(string playerId) => ShowWindowAndContinue<AboutWindow>(window => window.Init(playerId));

    public void TryShowLogoutWarningWindow() => ShowWindowAndContinue<LogoutWarningWindow>(window => window.Init(this, GameState.Instance.CloudController));

    public void TryShowProfileDeleteWindow() =>
        ShowWindowAndContinue<ProfileDeleteWindow>(window => window.Init(this, GameState.Instance.CloudController, GameState.Instance.HelpshiftController));

    public void TryShowQuitGameWindow() => ShowWindowAndContinue<QuitGameWindow>(static window => window.Init());

    /// <summary>Tells what is wrong with the player's saved game, if anything is.</summary>
    public void TryShowSaveWarning()
    {
        const string Texts = "MainMenu.SaveWarning.";
        GameState state = GameState.Instance;
        if (state.IsFromFuture)
        {
            // Leaves before the flag below is cleared, so a lost save can still be told at a later
            // call.
            TryShowForceUpdateWindow(ForceUpdateReason.SaveFromFuture);
            return;
        }
        // Shows one message at most, and a failing save goes before a lost one. A loss in the
        // first session gives the key MainMenu.SaveWarning.AllLost, a later one
        // MainMenu.SaveWarning.Lost.
        if (state.IsSaveFailing) TryShowInformationWindow(Texts + "Title", Texts + "NotSaved");
        else if (state.IsLastSaveLost) TryShowInformationWindow(Texts + "Title", Texts + (state.IsFirstSession ? "AllLost" : "Lost"));
        // Keeps the next call from telling the same loss again.
        state.IsLastSaveLost = false;
    }

    public void TryShowForceUpdateWindow(ForceUpdateReason reason)
    {
        string storeLink = GameState.Instance.DefsController.StoreUrl;
        ShowWindowAndContinue<ForceUpdateWindow>(window => window.Init(storeLink, reason));
    }
}
