namespace Tillory.Behaviour.Gameplay.Windows;

/// <summary>Shows what a level asks for and what it brings, lets the player choose boosters, and starts it. After a lost level it offers another try.</summary>
[WindowContent(WindowContentType.Common)]
public sealed partial class PlayWindow : BaseWindow
{
    private GameState _state = null!;
    private BaseWindowsHelper _windows = null!;
    private FarmLevelExitWindowsManager? _exitWindows;
    private BoosterType _recommendedBooster = BoosterType.Unknown;
    private bool _isInKitchen;

    /// <summary>The level that the window starts.</summary>
    public LevelId NextLevelId { get; private set; } = new();

    public required Button PlayButton { get; init; }
    public required LocaleTextDynamic PlayButtonText { get; init; }
    public required WindowBoosterButtonsContainer BoosterButtonsContainer { get; init; }
    public required BoostersHelpScreen BoostersHelpScreen { get; init; }
    public required Button ShowBoostersHelpScreenButton { get; init; }
    public required WindowUpgradesStoreButton UpgradesStoreButton { get; init; }

    public required StrikeEventProgressBarPlaceholder StrikeEventProgressBarPlaceholder { get; init; }

    private bool IsAllCompleted => !_state.EndlessGameplayController.IsActive
        && (NextLevelId.IsEndless || NextLevelId.IsRegular && _state.ProgressController.IsLastRegularLevelWon);

    public void Init(LevelId levelId, BaseWindowsHelper windows, GameState state)
    {
        SetUp(levelId, windows, state, exitWindows: null, lost: null);
        Controller.Show();
        OfferLessons();
    }

    /// <summary>Offers the next level in the kitchen of the one that was won.</summary>
    public void Init(FarmLevelExitWindowsManager exitWindows, BaseWindowsHelper windows, GameState state)
    {
        SetUp(state.ProgressController.LevelToPlay, windows, state, exitWindows, lost: null);
        Controller.Show();
        OfferLessons();
    }

    /// <summary>Offers a lost level once more.</summary>
    /// <param name="preemptively">The player has left it before its end.</param>
    /// <param name="enabledBooster">The player has just decided to take this one along.</param>
    public void InitReplay(
        BaseCurLevelInfoProvider level, FarmManager farmManager, bool preemptively, LevelLimitType limitLossReason, BoosterType enabledBooster,
        BaseWindowsHelper windows, GameState state, FarmLevelExitWindowsManager exitWindows)
    {
        SetUp(level.LevelId, windows, state, exitWindows,
            new LostLevel(farmManager.CurLevelTargetProgress, level.LevelParameters.LevelVisitors, limitLossReason));
        if (enabledBooster != BoosterType.Unknown) BoosterButtonsContainer.GetWindowBoosterButton(enabledBooster)?.TryActivate();
        Controller.Show();
        if (!preemptively) ComfortAfterHardLevel(level.DifficultyGrade);
        OfferLessons();
    }

    public void TryStartLevel()
    {
        if (NextLevelId.Type == LevelIdType.Unknown) return;
        if (NextLevelId.IsStrikeEvent && !_state.StrikeEventController.ActiveEventIsPlayable)
        {
            // The road has closed meanwhile. Whoever opened this window tells it next.
            OnHide();
            return;
        }
        if (!NextLevelId.IsStrikeEvent && !_state.LivesController.CanStartLevel)
        {
            _state.AnalyticsController.OnNotEnoughLives();
            _windows.TryShowBuyLivesWindow();
            return;
        }
        ActiveLevelBooster[] boosters =
            [.. BoosterButtonsContainer.WindowBoosterButtons.Where(static button => button.IsActive)
                .Select(static button => new ActiveLevelBooster(button.ContextType, button.BoosterType))];
        _state.LevelController.StartLevel(NextLevelId, boosters, boosters.Any(booster => booster.BoosterType == _recommendedBooster));
        FarmContext.Instance.LoadingService.LoadFarm(NextLevelId.FarmName);
        _exitWindows = null;
        OnHide();
    }

    /// <summary>Whoever does not go on from a finished level leaves it.</summary>
    public override void OnHide()
    {
        if (BoostersHelpScreen.IsShown)
        {
            BoostersHelpScreen.Hide();
            return;
        }
        base.OnHide();
        FarmLevelExitWindowsManager? exitWindows = _exitWindows;
        _exitWindows = null;
        exitWindows?.ExitLevel(levelWon: false, doubleRewardReceived: false);
    }

    public override void OnFocusChanged(bool isFocused)
    {
        if (_windows.CommonUi is not { } bar) return;
        bar.LivesView.SetForceOnTop(this, isFocused);
        if (!_isInKitchen) return;
        // Shops open above this window, and there the player wants to see the money.
        if (isFocused) bar.SoftView.Hide();
        else if (_windows.HasActiveWindow<PlayWindow>()) bar.SoftView.Show();
    }

    public override void Deinit()
    {
        _exitWindows = null;
        BoosterButtonsContainer.Deinit();
        StrikeEventProgressBarPlaceholder.Deinit();
        ClearLevel();
        if (_windows.CommonUi is { } bar) LeaveBar(bar);
    }

    private void SetUp(LevelId levelId, BaseWindowsHelper windows, GameState state, FarmLevelExitWindowsManager? exitWindows, LostLevel? lost)
    {
        NextLevelId = levelId;
        _windows = windows;
        _state = state;
        _exitWindows = exitWindows;
        _isInKitchen = exitWindows != null;
        Controller.BackgroundHide = !_isInKitchen;   // who is still busy with the level must not leave it by a press beside the window
        if (windows.CommonUi is { } bar) SetUpBar(bar);
        LevelInfo? level = FindLevelInfo();
        bool isPlayable = lost != null || !IsAllCompleted;
        PlayButtonText.SetText(lost != null ? "Common.PlayWindow.Replay" : "Common.PlayWindow.Play");
        ShowLevel(level, isPlayable, lost);
        if (levelId.IsStrikeEvent) StrikeEventProgressBarPlaceholder.Init(levelId.LevelIndex, state.StrikeEventController);
        else StrikeEventProgressBarPlaceholder.InitDisabled();
        if (!isPlayable) return;
        Listen(PlayButton, () => Begin().Forget(this));
        OfferHelp(level);
    }

    /// <summary>The lives are always in sight. A kitchen, which has no use for the bar, gets it only for this window.</summary>
    private void SetUpBar(CommonUi bar)
    {
        bar.OverridePlayButtonRoot = PlayButton.Node;
        bar.LivesView.SetForceOnTop(this, true);
        if (!_isInKitchen) return;
        bar.IsActiveExt = true;
        bar.ForceHide();
        bar.Show();
    }

    private void LeaveBar(CommonUi bar)
    {
        if (bar.OverridePlayButtonRoot == PlayButton.Node) bar.OverridePlayButtonRoot = null;
        bar.LivesView.SetForceOnTop(this, false);
        if (_isInKitchen) bar.IsActiveExt = false;
    }

    /// <summary>Whoever has waited here for a machine cooks with it.</summary>
    private async Task Begin()
    {
        if (NextLevelId.IsRegular && _state.UpgradesDeliveryController.CanFinishAnyDelivery)
        {
            await _windows.TryShowFinishedDeliveriesUpgradesDeliveryWindowAsync();
            if (!Controller.IsVisible) return;
        }
        TryStartLevel();
    }

    private LevelInfo? FindLevelInfo() => NextLevelId.Type switch
    {
        LevelIdType.Regular => _state.FarmController.GetLevelInfoById(NextLevelId),
        LevelIdType.Endless => _state.ProgressController.GetNextEndlessLevelInfo(),
        LevelIdType.StrikeEvent => _state.StrikeEventController.ActiveEventCurLevelInfo?.LevelInfo,
        _ => null,
    };

    private void OfferHelp(LevelInfo? level)
    {
        _recommendedBooster = _state.BoostersController.GetRecommendedBoosterBeforeLevel(NextLevelId);
        bool hasAdBooster = level is { HasAdBooster: true } && !NextLevelId.IsStrikeEvent;
        BoosterButtonsContainer.InitPlay(NextLevelId, hasAdBooster, _recommendedBooster, _windows, _state);
        UpgradesStoreButton.Init(NextLevelId, _windows, _state.UpgradesController, _state.UpgradesDeliveryController, _state.DefsController);
        Listen(ShowBoostersHelpScreenButton, () => BoostersHelpScreen.Show(_state.BoostersController, _state.SpriteSetupController));
    }

    /// <summary>How far the player has come in the level that is offered again.</summary>
    /// <param name="Limit">The limit that ended it, if one did.</param>
    private sealed record LostLevel(int Progress, int Visitors, LevelLimitType Limit);
}
