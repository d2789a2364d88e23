namespace Tillory.Behaviour.Gameplay.Windows;

/// <summary>Opens the windows of a level. The level stands still from the moment a window is made ready until it is closed.</summary>
public sealed class FarmWindowsHelper : BaseWindowsHelper, IFarmWindows
{
    private (Level Level, FarmLevelExitWindowsManager ExitWindows)? _kitchen;

    public FarmWindowsHelper(WindowManager windowManager) : base(windowManager) => EventManager.Subscribe<WindowHide>(this, OnWindowHide);

    public Level Kitchen => Open.Level;
    public FarmManager FarmManager => Kitchen.FarmManager;

    protected override IRewardProcessor RewardProcessor => FarmManager;

    private (Level Level, FarmLevelExitWindowsManager ExitWindows) Open =>
        _kitchen ?? throw new InvalidOperationException("The kitchen of these windows is closed.");

    private FarmLevelExitWindowsManager ExitWindows => Open.ExitWindows;
    private BaseCurLevelInfoProvider LevelInfo => Kitchen.CurLevelInfoProvider;

    /// <summary>Before the level begins.</summary>
    public void Init(Level kitchen, FarmLevelExitWindowsManager exitWindows) => _kitchen = (kitchen, exitWindows);

    /// <summary>Windows are kept for the next kitchen, and still know this helper. It must not keep the one that has closed.</summary>
    public void Deinit()
    {
        EventManager.Unsubscribe<WindowHide>(OnWindowHide);
        _kitchen = null;
    }

    public Task TryShowGoalsWindow() => ShowGameplayWindowAsync<FarmRibbonWindow>(window => window.Init(LevelInfo));

    public void TryShowPauseWindow() => ShowGameplayWindow<PauseWindow>(window => window.Init(ExitWindows, FarmManager, LevelInfo, this));

    public void TryShowPreLoseWindow(LevelLimitType limitLossReason) =>
        ShowGameplayWindow<PreLoseWindow>(window => window.Init(limitLossReason, LevelInfo, FarmManager, this, ExitWindows, GameState.Instance));

    public void TryShowWinWindow() => ShowGameplayWindow<WinWindow>(window => window.Init(LevelInfo, FarmManager, this, ExitWindows, GameState.Instance));

    /// <summary>Offers the next level. Whoever declines leaves the kitchen.</summary>
    public void TryShowStartWindow() => ShowGameplayWindow<PlayWindow>(window => window.Init(ExitWindows, this, GameState.Instance));

    public void TryShowReplayWindow(bool preemptively, LevelLimitType limitLossReason, BoosterType enabledBooster)
    {
        GameState state = GameState.Instance;
        if (LevelInfo.LevelId.IsRegular && state.DefsController.GetFeature(FeatureNames.LevelLoseSoftReward))
            state.BalanceController.AddSoft(FarmManager.TotalPoints, "level_lost");
        ShowGameplayWindow<PlayWindow>(window =>
            window.InitReplay(LevelInfo, FarmManager, preemptively, limitLossReason, enabledBooster, this, state, ExitWindows));
    }

    public override void TryShowBuyBoosterWindow(BoosterType boosterType) => ShowGameplayWindow<BuyBoosterWindow>(window =>
    {
        if (!HasActiveWindow<PlayWindow>()) BringMoney();
        window.Init(boosterType, () => TryShowShopWindow(true), GameState.Instance);
    });

    public Task TryShowBoosterSuggestionWindowAsync(Promise<BoosterType> booster) =>
        ShowGameplayWindowAsync<BoosterSuggestionWindow>(window => window.Init(booster, LevelInfo.LevelId, this, GameState.Instance));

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
        window.Init(lossReason, goBack, FarmManager, ExitWindows, GameState.Instance.StrikeEventController));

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

    private void ShowGameplayWindow<T>(Action<T> init) where T : BaseWindow => ShowWindowAndContinue<T>(window => WindowInit(window, init));

    private Task ShowGameplayWindowAsync<T>(Action<T> init) where T : BaseWindow => ShowWindow<T>(window => WindowInit(window, init));

    /// <summary>A window that does not come up after all must not hold the level.</summary>
    private void WindowInit<T>(T window, Action<T> init) where T : BaseWindow
    {
        Kitchen.PauseManager.PauseBy(window.Controller);
        try
        {
            init(window);
        }
        finally
        {
            if (window.Controller.State == WindowState.Hidden) Kitchen.PauseManager.UnpauseBy(window.Controller);
        }
    }

    private void OnWindowHide(WindowHide hidden)
    {
        if (hidden.WindowController.Window is BuyBoosterWindow) TakeMoneyAway();
        Kitchen.PauseManager.UnpauseBy(hidden.WindowController);
    }
}
