namespace Tillory.Behaviour.Gameplay.Windows;

/// <summary>Opens the windows of a level. The level stands still from the moment a window is made ready until it is closed.</summary>
public sealed class FarmWindowsHelper : BaseWindowsHelper, IFarmWindows
{
    private FarmPauseManager _pauseManager;
    private BaseCurLevelInfoProvider _level;
    private FarmLevelExitWindowsManager _exitWindows;

    public FarmWindowsHelper(WindowManager windowManager, FarmPauseManager pauseManager,
        BaseCurLevelInfoProvider level, FarmLevelExitWindowsManager exitWindows)
        : base(windowManager)
    {
        _pauseManager = pauseManager;
        _level = level;
        _exitWindows = exitWindows;
        EventManager.Subscribe<WindowHide>(this, OnWindowHide);
    }

    /// <summary>Set by the starter before the level begins.</summary>
    public FarmManager FarmManager { get; set; } = null!;

    /// <inheritdoc cref="FarmManager"/>
    public Level Kitchen { get; set; } = null!;

    protected override IRewardProcessor RewardProcessor => FarmManager;

    /// <summary>Windows that wait for the next scene still know this helper. The kitchen that has closed must not wait with them.</summary>
    public void Deinit()
    {
        EventManager.Unsubscribe<WindowHide>(OnWindowHide);
        _pauseManager = null!;
        _level = null!;
        _exitWindows = null!;
        FarmManager = null!;
        Kitchen = null!;
    }

    public Task TryShowGoalsWindow() => ShowGameplayWindowAsync<FarmRibbonWindow>(window => window.Init(_level));

    public void TryShowPauseWindow() => ShowGameplayWindow<PauseWindow>(window => window.Init(_exitWindows, FarmManager, _level, this));

    public void TryShowPreLoseWindow(LevelLimitType limitLossReason) =>
        ShowGameplayWindow<PreLoseWindow>(window => window.Init(limitLossReason, _level, FarmManager, this, _exitWindows, GameState.Instance));

    public void TryShowWinWindow() => ShowGameplayWindow<WinWindow>(window => window.Init(_level, FarmManager, this, _exitWindows, GameState.Instance));

    /// <summary>Offers the next level. Whoever declines leaves the kitchen.</summary>
    public void TryShowStartWindow() => ShowGameplayWindow<PlayWindow>(window => window.Init(_exitWindows, this, GameState.Instance));

    public void TryShowReplayWindow(bool preemptively, LevelLimitType limitLossReason, BoosterType enabledBooster) =>
        ShowGameplayWindow<PlayWindow>(window => window.InitReplay(_level, FarmManager, preemptively, limitLossReason,
            enabledBooster, this, GameState.Instance, _exitWindows));

    public override void TryShowBuyBoosterWindow(BoosterType boosterType) => ShowGameplayWindow<BuyBoosterWindow>(window =>
    {
        if (!HasActiveWindow<PlayWindow>()) BringMoney();
        window.Init(boosterType, () => TryShowShopWindow(true), GameState.Instance);
    });

    public Task TryShowBoosterSuggestionWindowAsync(Promise<BoosterType> booster) =>
        ShowGameplayWindowAsync<BoosterSuggestionWindow>(window => window.Init(booster, _level.LevelId, this, GameState.Instance));

    public void TryShowStrikeEventWarningWindowFromPauseWindow() => ShowStrikeEventWarningWindow(null, TryShowPauseWindow);

    public void TryShowStrikeEventWarningWindowFromPreLoseWindow(LevelLimitType limitLossReason) =>
        ShowStrikeEventWarningWindow(limitLossReason, () => TryShowPreLoseWindow(limitLossReason));

    /// <summary>A kitchen has no money of the player's on show. A window where some is paid or earned brings it.</summary>
    /// <param name="window">Above which it lies, until that calls <see cref="HideBalance"/>.</param>
    public void ShowBalance(object window)
    {
        BringMoney();
        CommonUi?.SoftView.SetForceOnTop(window, true);
    }

    public void HideBalance(object window)
    {
        CommonUi?.SoftView.SetForceOnTop(window, false);
        TakeMoneyAway();
    }

    private void ShowStrikeEventWarningWindow(LevelLimitType? lossReason, Action goBack) => ShowGameplayWindow<StrikeEventWarningWindow>(window =>
        window.Init(lossReason, goBack, FarmManager, _exitWindows, GameState.Instance.StrikeEventController));

    private void BringMoney()
    {
        if (CommonUi is not { } bar) return;
        bar.IsActiveExt = true;
        bar.ForceHide();
        bar.SoftView.Show();
    }

    /// <summary>The play window looks after it itself.</summary>
    private void TakeMoneyAway()
    {
        if (CommonUi is { } bar && !HasActiveWindow<PlayWindow>()) bar.IsActiveExt = false;
    }

    private void ShowGameplayWindow<T>(Action<T> init) where T : BaseWindow => ShowWindowAndContinue<T>(window => InitWindow(window, init));

    private Task ShowGameplayWindowAsync<T>(Action<T> init) where T : BaseWindow => ShowWindow<T>(window => InitWindow(window, init));

    /// <summary>A window that does not come up after all must not hold the level.</summary>
    private void InitWindow<T>(T window, Action<T> init) where T : BaseWindow
    {
        _pauseManager.PauseBy(window.Controller);
        try
        {
            init(window);
        }
        finally
        {
            if (window.Controller.State == WindowState.Hidden) _pauseManager.UnpauseBy(window.Controller);
        }
    }

    private void OnWindowHide(WindowHide hidden)
    {
        if (hidden.WindowController.Window is BuyBoosterWindow) TakeMoneyAway();
        _pauseManager.UnpauseBy(hidden.WindowController);
    }
}
