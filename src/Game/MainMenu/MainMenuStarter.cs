namespace Tillory.Starter;

/// <summary>Begins the main menu.</summary>
public sealed class MainMenuStarter : CommonStarter, IUpdate
{
    private MainMenuManager? _manager;
    private MainMenuDialogHelper? _dialogHelper;

    public required Button SettingsButton { get; init; }

    /// <summary>Where the play button stands.</summary>
    public required Node PlayButton { get; init; }

    public required SaveProgressView SaveProgress { get; init; }

    /// <summary>Covers the menu while the ad after a level is on its way.</summary>
    public required Node AdBlock { get; init; }

    /// <summary>The town behind the menu. Null for players who have none.</summary>
    public MetaCommonComponents? Town { get; init; }

    /// <summary>Shows roads of wins that have no map. Null where there is no town.</summary>
    public MainMenuStrikeEventCustomViewManager? RoadBuilding { get; init; }

    public MainMenuWindowsHelper WindowsHelper { get; private set; } = null!;

    public void Update() => _manager?.Update();

    /// <summary>When no window takes it, the back button ends what the player is building, and else leads out of the game.</summary>
    public bool TryShowQuitGameWindowByBackButton()
    {
        if (WindowsHelper.HasWindows) return false;
        if (WindowsHelper.IsPlayerBuilding) Town!.BuildManager.TryFinishPlacingFromMenu(saveChanges: false);
        else WindowsHelper.TryShowQuitGameWindow();
        return true;
    }

    protected override void Init()
    {
        GameState state = GameState.Instance;
        WindowsHelper = new MainMenuWindowsHelper(FarmContext.Instance.WindowManager, Town);
        if (Town?.TryOpen(state, WindowsHelper) == true)
        {
            InitComponents(Town);
            Town.Frame?.ShowWhatWaits(Town);
        }
        InitComponents(this);
        Listen(BaseGameComponent<MainMenuStarter>.OnLateSpawn, late => late.Init(this));
        SaveProgress.Init(WindowsHelper, state.CloudController, state.StateController, state.DefsController);
        if (WindowsHelper.CommonUi is { } bar)
        {
            bar.CachedPlayButtonRoot = PlayButton;
            bar.IsActiveExt = true;
        }
        SettingsButton.Clicked += WindowsHelper.TryShowSettingsWindow;
        BackButtonListener.Instance.Subscribe(TryShowQuitGameWindowByBackButton);
        _dialogHelper = new MainMenuDialogHelper();
        _manager = new MainMenuManager(WindowsHelper, AdBlock, RoadBuilding, state);
        _manager.Receive().Forget(this);
    }

    protected override void OnDisabled()
    {
        _manager?.Deinit();
        _dialogHelper?.Deinit();
        if (WindowsHelper?.CommonUi is { } bar && bar.CachedPlayButtonRoot == PlayButton) bar.CachedPlayButtonRoot = null;
        BackButtonListener.SafeInstance?.Unsubscribe(TryShowQuitGameWindowByBackButton);
    }
}
