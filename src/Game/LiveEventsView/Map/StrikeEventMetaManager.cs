namespace Tillory.Manager;

/// <summary>
/// Leads the player along a road on its map: shows how the last level went, hands over the gift, tells when the road has ended, and points to
/// the next step when nothing happens for a while. Ends with the scene, whatever it is waiting for.
/// </summary>
public sealed class StrikeEventMetaManager : GameComponent, IUpdate
{
    private const float MaxAfkTime = 3;

    private readonly CustomTimer _afkTimer = new(MaxAfkTime);
    private readonly CancellationTokenSource _leaving = new();
    private bool _isHighlighting;
    private BaseWindowsHelper? _windows;
    private bool _isEndTold;

    /// <summary>One for each level.</summary>
    public required List<StrikeEventDistrictView> DistrictViews { get; init; }

    /// <summary>The last of them, where the gift waits.</summary>
    public required StrikeEventGiftView GiftView { get; init; }

    /// <summary>Lessons can point to where the road broke.</summary>
    public required Node LostTownTutorialTarget { get; init; }

    public required StrikeEventHighlightButtonAnimation PlayButtonHighlightAnimation { get; init; }
    public required StrikeEventHighlightButtonAnimation ExitButtonHighlightAnimation { get; init; }

    /// <summary>Covers the map while the ad after a level is on its way.</summary>
    public required Node AdBlock { get; init; }

    /// <summary>The player comes from there, and the road goes on.</summary>
    private StrikeEventDistrictView? WonDistrict => Event.LastAttemptLevelIndex is { } won && !Event.IsLastAttemptFailed && Event.ActiveEventIsPlayable
        ? DistrictViews[won]
        : null;

    private static LoadingService Loading => FarmContext.Instance.LoadingService;
    private static StrikeEventController Event => GameState.Instance.StrikeEventController;

    /// <summary>It has ended without a gift.</summary>
    private static bool IsRoadClosed => Event.ActiveEventFinishReason is StrikeEventFinishReason.Timer or StrikeEventFinishReason.Config;

    public static void LoadMainMenu()
    {
        Event.ResetLastAttemptInfo();
        Loading.LoadMainMenu();
    }

    public void Receive(BaseWindowsHelper windows)
    {
        _windows = windows;
        ShowDistricts();
        Play(windows).Forget(this);
    }

    public void Update()
    {
        if (_windows == null) return;
        // A road that has closed leads nowhere: the end is told instead.
        if (IsRoadClosed && RunningLesson.IsActive) EventManager.Fire(new TutorialGivenUp());
        if (Loading.IsActive || _windows.HasWindows || RunningLesson.IsActive)
        {
            if (_isHighlighting) StopHighlight();
            return;
        }
        if (IsRoadClosed && !_isEndTold)
        {
            _isEndTold = true;
            _windows.TryShowStrikeEventFinishedWindowAsync(exitToMetaOnHide: true).Forget(this);
        }
        else if (!Event.ActiveEventNeedClaimReward && !_isHighlighting && _afkTimer.DeltaTick())
        {
            PointToNextStep();
        }
    }

    protected override void OnDestroyed() => _leaving.Cancel();

    private void ShowDistricts()
    {
        if (Event.LastAttemptLevelIndex is { } lost && Event.IsLastAttemptFailed)
        {
            LostTownTutorialTarget.Position = DistrictViews[lost].Node.Position;
            ShowDistrictsUpTo(0);
            return;
        }
        ShowDistrictsUpTo(Event.ActiveEventCurLevelIndex);
    }

    private void ShowDistrictsUpTo(int next)
    {
        // The last step is taken before the player's eyes, and only then does the next level call.
        StrikeEventDistrictView? lastStep = Event.ActiveEventNeedClaimReward ? GiftView : WonDistrict;
        foreach ((int index, StrikeEventDistrictView district) in DistrictViews.Index())
        {
            if (index < next && district != lastStep) district.SetCompleted();
            else if (index == next && lastStep == null && Event.ActiveEventIsPlayable) district.SetStarted();
            else district.SetDisabled();
        }
    }

    private async Task Play(BaseWindowsHelper windows)
    {
        await Frames.Until(static () => !Loading.IsActive, _leaving.Token);
        await ShowAdAfterLevel();
        await ShowLastAttempt();
        if (Event.ActiveEventIsPlayable) await ShowHelp(windows);
        else if (Event.ActiveEventNeedClaimReward) await OpenGift(windows);
        // Lessons about the map begin when the player looks at it.
        await Frames.Until(() => !windows.HasWindows && !Loading.IsActive, _leaving.Token);
        EventManager.Fire(new EventMapOpened(StrikeEventController.EventName));
    }

    private async Task ShowAdAfterLevel()
    {
        if (Loading.Payload is not AfterLevelLoadingPayload { LevelResult: true } level) return;
        AdvertisementController ads = GameState.Instance.AdvertisementController;
        if (!ads.NeedShowAfterLevelAd(level.LevelId!, won: true, level.DoubleRewardReceived)) return;
        await AfterLevelAdService.TryShowAfterLevelVideoAsync(AdBlock, onFinish: null, ads);
        _leaving.Token.ThrowIfCancellationRequested();
    }

    private async Task ShowLastAttempt()
    {
        if (Event.LastAttemptLevelIndex is { } lost && Event.IsLastAttemptFailed) DistrictViews[lost].SetSad();
        else if (WonDistrict is { } won) await DrawRoadTo(won);
    }

    /// <summary>Only then does the next level call: nobody should look at two places at once.</summary>
    private async Task DrawRoadTo(StrikeEventDistrictView won)
    {
        await won.UnlockRoad().WhenOver(_leaving.Token);
        if (Event.ActiveEventIsPlayable) DistrictViews[Event.ActiveEventCurLevelIndex].SetStarted();
    }

    private async Task ShowHelp(BaseWindowsHelper windows)
    {
        if (Event.NeedShowStartHelpWindow)
        {
            Event.ResetNeedShowEventHelp();
            await windows.TryShowStrikeEventHelpWindowAsync().WaitAsync(_leaving.Token);
        }
        EventManager.Fire(new TutorialWanted(ManuallyStartedTutorialNames.StrikeEventStart));
    }

    /// <summary>Whoever leaves before the road is drawn finds the gift in the menu.</summary>
    private async Task OpenGift(BaseWindowsHelper windows)
    {
        await GiftView.UnlockRoad().WhenOver(_leaving.Token);
        if (Loading.IsActive) return;
        await windows.TryShowStrikeEventFinalRewardWindow();
        _leaving.Token.ThrowIfCancellationRequested();
        EventManager.Fire(new TutorialWanted(ManuallyStartedTutorialNames.StrikeEventFinished));
    }

    private void StopHighlight()
    {
        _isHighlighting = false;
        PlayButtonHighlightAnimation.Stop();
        ExitButtonHighlightAnimation.Stop();
    }

    private void PointToNextStep()
    {
        _isHighlighting = true;
        if (Event.ActiveEventIsPlayable)
        {
            PlayButtonHighlightAnimation.Play();
            return;
        }
        ExitButtonHighlightAnimation.Play();
        EventManager.Fire(new TutorialWanted(ManuallyStartedTutorialNames.StrikeEventExit));
    }
}
