using Tillory.Context;
using Tillory.Engine;
using Tillory.Service;
using Tillory.Ui;

namespace Tillory.Starter;

/// <summary>Begins the main menu.</summary>
public sealed class MainMenuStarter : CommonStarter<MainMenuStarter>
{
    public required Button SettingsButton { get; init; }

    /// <summary>Where the play button stands.</summary>
    public required Button PlayButton { get; init; }

    public MainMenuWindowsHelper WindowsHelper { get; private set; } = null!;

    /// <summary>The back button leads out of the game, when no window takes it.</summary>
    public bool TryShowQuitGameWindowByBackButton()
    {
        if (WindowsHelper.HasWindows) return false;
        WindowsHelper.TryShowQuitGameWindow();
        return true;
    }

    protected override void Init()
    {
        WindowManager windows = FarmContext.Instance.WindowManager;
        WindowsHelper = new MainMenuWindowsHelper(windows);
        InitComponents();
        if (windows.CommonUi is { } bar)
        {
            bar.CachedPlayButtonRoot = PlayButton.Node;
            bar.IsActiveExt = true;
        }
        SettingsButton.Clicked += WindowsHelper.TryShowSettingsWindow;
        PlayButton.Clicked += WindowsHelper.TryStartNextLevel;
        BackButtonListener.Instance.Subscribe(TryShowQuitGameWindowByBackButton);
        WindowsHelper.TryShowSaveWarning();
    }

    protected override void OnDisabled()
    {
        if (FarmContext.Instance.WindowManager.CommonUi is { } bar && bar.CachedPlayButtonRoot == PlayButton.Node) bar.CachedPlayButtonRoot = null;
        BackButtonListener.SafeInstance?.Unsubscribe(TryShowQuitGameWindowByBackButton);
    }
}
