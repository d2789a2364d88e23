namespace Tillory.MainMenu;

/// <content>What the menu tells of live events.</content>
public sealed partial class MainMenuManager
{
    /// <summary>Seconds that a new building is looked at, before anything is said.</summary>
    private const float LookingTime = .8f;

    /// <summary>The game was just opened.</summary>
    private static bool _isFirstVisit = true;

    static MainMenuManager() => World.Cleared += static () => _isFirstVisit = true;

    /// <summary>A level was won for a building in the town, and the player has not seen yet what it brought.</summary>
    private bool _hasRoadGrown = Loading.Payload is AfterLevelLoadingPayload { LevelId.IsStrikeEvent: true, LevelResult: true };

    private StrikeEventController Road => state.StrikeEventController;
    /// <summary>And its gift does not wait any more.</summary>
    private bool HasRoadEnded => Road.ActiveEventFinishReason != StrikeEventFinishReason.Unknown && !Road.ActiveEventNeedClaimReward;

    /// <summary>A road without a map tells its rules in the town, where its building will grow, to those who have not found it by themselves.</summary>
    private bool NeedShowRoadBuilding => roadBuilding != null
        && Road is { ActiveEventHasCustomView: true, ActiveEventIsPlayable: true, NeedShowStartHelpWindow: true, ActiveEventTries: 0 };

    private EndlessGameplayController Endless => state.EndlessGameplayController;

    private async Task<bool> TryShowEndlessEventFinishedWindow()
    {
        Endless.TryFinishEventByTimer();
        if (!Endless.NeedShowEventFinishedWindow) return false;
        await Closed(windows.TryShowEndlessGameplayEventFinishedWindow());
        return true;
    }

    private async Task<bool> TryShowEndlessEventStartedWindow()
    {
        if (!Endless.NeedShowEventStartedWindow) return false;
        await Closed(windows.TryShowEndlessGameplayEventStartedWindow());
        Endless.OnStartedWindowShown();
        return true;
    }

    /// <summary>After the first suns, for each gift, and for a new chest.</summary>
    private async Task<bool> TryShowEndlessEventInProgressWindow()
    {
        bool isFirstWin = Endless is { FirstEndlessLevelWon: true, FirstInProgressWindowShown: false };
        if (!Endless.IsActive || !isFirstWin && !Endless.CanAdvance && !Endless.NeedShowEventInProgressWindowAfterAdvance) return false;
        if (isFirstWin) Endless.OnInProgressWindowShown();
        await Closed(windows.TryShowEndlessGameplayEventInProgressWindow());
        return true;
    }

    private async Task<bool> TryShowEndlessEventInProgressWindowOnFirstLoad()
    {
        if (!_isFirstVisit || !Endless.IsActive) return false;
        await Closed(windows.TryShowEndlessGameplayEventInProgressWindow());
        return true;
    }

    private async Task<bool> TryShowStrikeEventFinalRewardWindow()
    {
        if (!Road.ActiveEventNeedClaimReward) return false;
        await TryPlayStrikeEventAdvanceAnimation();
        if (!Road.EventFinishedWindowShown) await Closed(windows.TryShowStrikeEventFinishedWindowAsync(exitToMetaOnHide: false));
        await Closed(windows.TryShowStrikeEventFinalRewardWindow());
        Road.ResetActiveEventState();
        return true;
    }

    /// <summary>A road whose end the player has seen on its map goes without a word. Nothing is offered after it on this visit.</summary>
    private async Task<bool> TryShowStrikeEventFinishedWindow()
    {
        if (!HasRoadEnded) return false;
        bool isTold = Road.EventFinishedWindowShown || Road.ActiveEventFinishReason == StrikeEventFinishReason.Win;
        if (!isTold) await Closed(windows.TryShowStrikeEventFinishedWindowAsync(exitToMetaOnHide: false));
        Road.ResetActiveEventState();
        return true;
    }

    private async Task<bool> TryShowStrikeEventStartedWindow()
    {
        if (NeedShowRoadBuilding) return await ShowRoadBuilding();
        if (!Road.ActiveEventNeedShowStartEventWindowOnMeta) return false;
        Road.ResetActiveEventNeedShowStartEventWindowOnMeta();
        await Closed(windows.TryShowStrikeEventStartedWindowAsync());
        return true;
    }

    private async Task<bool> ShowRoadBuilding()
    {
        Road.ResetNeedShowEventHelp();
        await Closed(roadBuilding!.ShowBuilding());
        await Frames.Delay(LookingTime, _leaving.Token);
        await Closed(windows.TryShowStrikeEventHelpWindowAsync());
        return true;
    }

    private async Task TryPlayStrikeEventAdvanceAnimation()
    {
        if (!_hasRoadGrown || roadBuilding == null || !Road.ActiveEventHasCustomView) return;
        _hasRoadGrown = false;
        await Closed(roadBuilding.PlayStrikeEventAdvanceAnimation());
    }
}
