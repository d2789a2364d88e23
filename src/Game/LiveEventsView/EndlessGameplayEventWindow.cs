namespace Tillory.Events.Windows;

/// <summary>Tells of the suns after the last farm: that they can be gathered, how full the chest is, and that it is over. Hands over what they bring.</summary>
[WindowContent(WindowContentType.Endless)]
public sealed class EndlessGameplayEventWindow : BaseWindow, IUpdate
{
    private const string TextId = "MainMenu.EndlessGameplayEventWindow.", TipTextId = TextId + "Tips.Tip_";

    private GameState _state = null!;
    private BaseWindowsHelper _windows = null!;
    private CancellationTokenSource _closing = new();

    /// <summary>For the beginning and the end.</summary>
    public required Node EventStartedRoot { get; init; }

    public required LocaleTextDynamic EventDescText { get; init; }
    public required Node EventInProgressRoot { get; init; }
    public required EndlessGameplayProgressBar ProgressBar { get; init; }
    public required LocaleTextDynamic TipText { get; init; }
    public required Button HelpButton { get; init; }
    public required EventHelpScreen HelpScreen { get; init; }
    public required Button PlayButton { get; init; }
    public required LocaleTextDynamic PlayButtonText { get; init; }
    public required Node TimerTextRoot { get; init; }
    public required LocaleTextDynamic TimerText { get; init; }

    private EndlessGameplayController Endless => _state.EndlessGameplayController;

    public void InitEventStarted(BaseWindowsHelper windows, GameState state)
    {
        EventDescText.SetText(TextId + "StartDesc");
        Show(windows, state, isInProgress: false, "Play");
    }

    public void InitEventInProgress(BaseWindowsHelper windows, GameState state)
    {
        ProgressBar.Init(state.EndlessGameplayController);
        state.EndlessGameplayController.NeedShowEventInProgressWindowAfterAdvance = false;
        ShowTip(state.LocaleController);
        Show(windows, state, isInProgress: true, "Play");
    }

    public void InitEventFinished(BaseWindowsHelper windows, GameState state)
    {
        EventDescText.SetText(TextId + "FinishDesc");
        Show(windows, state, isInProgress: false, state.EndlessGameplayController.NeedGiveEventFinishedReward ? "Collect" : "NoCollect");
        HelpButton.Node.Active = false;
    }

    public void Update()
    {
        if (!TimerUpdater.Instance.ShouldTick || _state == null) return;
        Endless.TryFinishEventByTimer();
        if (TimerTextRoot.Active) ShowTime();
    }

    public override void OnShown()
    {
        if (EventInProgressRoot.Active) OpenReachedStages(_closing.Token).Forget(this);
    }

    public override void OnHide()
    {
        if (HelpScreen.IsShown)
        {
            HelpScreen.Hide();
            return;
        }
        base.OnHide();
        if (Endless.NeedShowEventFinishedWindow) HandOverFinishReward();
    }

    public override void Deinit()
    {
        _closing.Cancel();
        HelpScreen.Hide();
    }

    private void Show(BaseWindowsHelper windows, GameState state, bool isInProgress, string playText)
    {
        _windows = windows;
        _state = state;
        _closing = new CancellationTokenSource();
        EventStartedRoot.Active = !isInProgress;
        EventInProgressRoot.Active = isInProgress;
        PlayButtonText.SetText(TextId + playText);
        HelpButton.Node.Active = true;
        HelpScreen.Hide();
        TimerTextRoot.Active = Endless.ShowEventTimer;
        ShowTime();
        Listen(PlayButton, OnPlayClick);
        Listen(HelpButton, HelpScreen.Show);
        foreach (Button button in HelpScreen.HideButtons) Listen(button, HelpScreen.Hide);
        Controller.Show();
    }

    private void OnPlayClick()
    {
        OnHide();
        if (Endless.IsActive) _windows.TryShowPlayWindow(_state.ProgressController.LevelToPlay);
    }

    /// <summary>One gift after the other. Whoever closes the window gets the others the next time.</summary>
    private async Task OpenReachedStages(CancellationToken cancel)
    {
        const string Source = EndlessGameplayController.RewardSource;
        while (Endless is { CanAdvance: true, NextReward: { } reward })
        {
            await ProgressBar.PlayAdvanceAnim(cancel);
            // The event has ended meanwhile, and paid this gift.
            if (!Endless.CanAdvance) return;
            // A gift of which the player did not see the end waits in the menu.
            if (_state.RewardController.PendingRewardIds.Contains(Source)) return;
            _state.RewardController.Owe(Source, reward, Endless.Advance);
            await _windows.TryShowRewardWindowAsync(reward, "Common", Source, Source).WaitAsync(cancel);
            Endless.NeedShowEventInProgressWindowAfterAdvance = false;
        }
    }

    private void HandOverFinishReward()
    {
        const string Source = EndlessGameplayController.FinishRewardSource;
        RewardInfo reward = Endless.FinishReward;
        if (!Endless.NeedGiveEventFinishedReward || reward.IsEmpty)
        {
            Endless.OnFinishedWindowShown();
            return;
        }
        _state.RewardController.Owe(Source, reward, Endless.OnFinishedWindowShown);
        _windows.TryShowRewardWindow(reward, "Common", Source, Source);
    }

    private void ShowTip(LocaleController locale)
    {
        int tips = locale.CountVariants(TipTextId);
        if (tips > 0) TipText.SetText(TipTextId + Chance.Looks.Next(tips));
        else Log.TraceError(FarmLogTag.Behaviour, this, "No texts for TipText");
    }

    private void ShowTime()
    {
        TimeSpan left = Endless.EventTimeLeft.Span;
        string time = left.TotalHours > 24
            ? _state.LocaleController.TransFormat("Common.TimeDelta.PrettyShortDaysWithHours", left.Days, left.Hours)
            : _state.LocaleController.TransFormat("Common.TimeDelta.PrettyShortHoursWithMinutes", (int)left.TotalHours, left.Minutes);
        TimerText.SetTextFormat(TextId + "Timer", time);
    }
}
