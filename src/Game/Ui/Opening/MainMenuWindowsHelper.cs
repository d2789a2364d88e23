using Tillory.MainMenu;

namespace Tillory.Ui;

/// <summary>Opens the windows of the main menu.</summary>
public sealed class MainMenuWindowsHelper(WindowManager windowManager) : BaseWindowsHelper(windowManager)
{
    protected override IRewardProcessor RewardProcessor { get; } = new CommonRewardProcessor(GameState.Instance);

    public void TryStartNextLevel()
    {
        if (!HasWindows && GameState.Instance.ProgressController.NextLevelId is { } next) TryShowPlayWindow(next);
    }

    public void TryShowSettingsWindow() => ShowSingleWindowAndContinue<SettingsWindow>();

    public void TryShowQuitGameWindow() => ShowWindowAndContinue<QuitGameWindow>();

    public void TryShowForceUpdateWindow(ForceUpdateReason reason)
    {
        string storeLink = GameState.Instance.DefsController.StoreUrl;
        ShowWindowAndContinue<ForceUpdateWindow>(window => window.Init(storeLink, reason));
    }
}
