namespace Tillory.MainMenu;

/// <summary>A present for each film that the player watches.</summary>
[WindowContent(WindowContentType.MainMenu)]
public sealed class MainMenuAdWindow : BaseWindow, IUpdate
{
    /// <summary>The present waits under this name until the player has it.</summary>
    private const string RewardId = "town_gift";
    private const float ProgressTime = .5f, ChangeDelay = .1f;

    private GameState _state = null!;
    private BaseWindowsHelper _windows = null!;
    private Motion? _change;
    private bool _isShowingPresent;

    public required LocaleTextDynamic ResetTimerText { get; init; }
    public required Slider ProgressBar { get; init; }

    /// <summary>One for each film. Every set has as many.</summary>
    public required List<MainMenuAdWindowRewardView> RewardViews { get; init; }

    public required Button WatchAdButton { get; init; }

    /// <summary>Says that there are no more films today.</summary>
    public required Node DoneRoot { get; init; }

    private AdvertisementController Ads => _state.AdvertisementController;

    public void Init(BaseWindowsHelper windows, GameState state)
    {
        _windows = windows;
        _state = state;
        _isShowingPresent = false;
        Ads.TryResetMetaAd();
        Show();
        Listen(WatchAdButton, Watch);
        Controller.Show();
    }

    /// <summary>Nobody misses the present that was just earned.</summary>
    public override void OnHide()
    {
        if (!_isShowingPresent) base.OnHide();
    }

    public override void Deinit() => _change?.Kill();

    public void Update()
    {
        if (!TimerUpdater.Instance.ShouldTick || _state == null) return;
        if (!_isShowingPresent && (Ads.TryResetMetaAd() || DoneRoot.Active != Ads.WatchedMaxMetaAdSetsToday)) ShowNext();
        ShowTime();
    }

    /// <summary>Behind the last present of a set waits another set, and behind the last one of a day another day.</summary>
    private void ShowNext()
    {
        if (Ads.WatchedMaxMetaAdSetsToday || DoneRoot.Active || Ads.MetaAdvertisementCurStepIndex > 0)
        {
            Show();
            return;
        }
        List<MetaAdvertisementStepInfo> steps = Ads.MetaAdvertisementCurSetInfo.StepInfos;
        _change = Motion.Sequence(this).Then(ProgressBar.SlideTo(0, ProgressTime));
        foreach ((int index, MetaAdvertisementStepInfo step) in steps.Index())
            _change.At(ChangeDelay * (steps.Count - 1 - index), RewardViews[index].PlayChange(() => ShowPresent(index, step, isTaken: false)));
    }

    private void Show()
    {
        bool isDone = Ads.WatchedMaxMetaAdSetsToday;
        int taken = Ads.MetaAdvertisementCurStepIndex;
        List<MetaAdvertisementStepInfo> steps = (isDone && taken == 0 ? Ads.MetaAdvertisementPrevSetInfo : Ads.MetaAdvertisementCurSetInfo).StepInfos;
        if (isDone && taken == 0) taken = steps.Count;
        WatchAdButton.Node.Active = !isDone;
        DoneRoot.Active = isDone;
        ProgressBar.Value = taken / (float)steps.Count;
        foreach ((int index, MainMenuAdWindowRewardView view) in RewardViews.Index())
        {
            view.Node.Active = index < steps.Count;
            if (view.Node.Active) ShowPresent(index, steps[index], index < taken);
        }
        ShowTime();
    }

    private void ShowPresent(int index, MetaAdvertisementStepInfo step, bool isTaken) =>
        RewardViews[index].Show(step.RewardInfo, isTaken, _state.SpriteSetupController.SharedSpriteSetup!);

    private void Watch()
    {
        if (_isShowingPresent) return;
        _change?.Complete();
        if (!Ads.CanShowMetaAd)
        {
            _windows.TryShowConnectionErrorWindow();
            return;
        }
        int step = Ads.MetaAdvertisementCurStepIndex;
        List<MetaAdvertisementStepInfo> steps = Ads.MetaAdvertisementCurSetInfo.StepInfos;
        Ads.ShowMetaAd(() =>
        {
            _isShowingPresent = true;
            _state.RewardController.Owe(RewardId, steps[step].RewardInfo, Ads.AdvanceMetaAd);
        }, isWatched =>
        {
            if (isWatched) Receive(step, steps).Forget(this);
        });
    }

    /// <summary>The present is the player's already, also when the window was closed meanwhile.</summary>
    private async Task Receive(int step, List<MetaAdvertisementStepInfo> steps)
    {
        RewardInfo reward = steps[step].RewardInfo;
        string source = Ads.GetAdPlacementAnalyticsName(AdPlacementNames.Meta);
        try
        {
            if (!Controller.IsAlive() || !Controller.IsVisible)
            {
                new OwedReward(RewardId, source, reward, _state.RewardController, new CommonRewardProcessor(_state)).Pay();
                return;
            }
            await ProgressBar.SlideTo((step + 1f) / steps.Count, ProgressTime).With(RewardViews[step].PlayTaken()).WhenOver();
            await _windows.TryShowRewardWindowAsync(reward, "Common", source, RewardId);
        }
        finally
        {
            _isShowingPresent = false;
        }
        if (Controller.IsAlive()) ShowNext();
    }

    /// <summary>Whoever has watched the day's last film gets nothing from a new set before the next day.</summary>
    private void ShowTime()
    {
        DateTime now = _state.TimeController.InterpolatedTime;
        TimeSpan left = (DoneRoot.Active ? now.Date.AddDays(1) : Ads.MetaAdNextResetTime) - now;
        ResetTimerText.SetTextRaw(TimeDelta.FromSpan(left > TimeSpan.Zero ? left : TimeSpan.Zero).PrettyAuto);
    }
}
