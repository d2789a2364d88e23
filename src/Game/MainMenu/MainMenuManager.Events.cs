namespace Tillory.MainMenu;

/// <content>What the menu tells of live events.</content>
public sealed partial class MainMenuManager
{
    private StrikeEventController Road => state.StrikeEventController;

    private async Task<bool> TryShowStrikeEventFinalReward()
    {
        if (!Road.ActiveEventNeedClaimReward) return false;
        if (!Road.EventFinishedWindowShown) await Closed(windows.TryShowStrikeEventFinishedWindowAsync(exitToMetaOnHide: false));
        await Closed(windows.TryShowStrikeEventFinalRewardWindow());
        Road.ResetActiveEventState();
        return true;
    }

    /// <summary>A road whose end the player has seen on its map goes without a word.</summary>
    private async Task<bool> TryShowStrikeEventFinished()
    {
        if (Road.ActiveEventFinishReason == StrikeEventFinishReason.Unknown || Road.ActiveEventNeedClaimReward) return false;
        bool isTold = Road.EventFinishedWindowShown || Road.ActiveEventFinishReason == StrikeEventFinishReason.Win;
        if (!isTold) await Closed(windows.TryShowStrikeEventFinishedWindowAsync(exitToMetaOnHide: false));
        Road.ResetActiveEventState();
        return !isTold;
    }

    private async Task<bool> TryShowStrikeEventStarted()
    {
        if (!Road.ActiveEventNeedShowStartEventWindowOnMeta) return false;
        Road.ResetActiveEventNeedShowStartEventWindowOnMeta();
        await Closed(windows.TryShowStrikeEventStartedWindowAsync());
        return true;
    }
}
