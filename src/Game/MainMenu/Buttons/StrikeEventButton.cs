namespace Tillory.MainMenu;

/// <summary>Leads to the map of the road that is open. One with a building in the town has no map: there the next level begins at once.</summary>
public sealed class StrikeEventButton : MainMenuEventButton
{
    private static StrikeEventController Road => GameState.Instance.StrikeEventController;

    protected override DateTime? FindEnd() => Road.ActiveEventIsPlayable ? Road.ActiveEventInfo?.CommonInfo.EndTime : null;

    protected override void Open()
    {
        if (!Road.ActiveEventHasCustomView) FarmContext.Instance.LoadingService.LoadStrikeEventMeta();
        else if (Road.ActiveEventCurLevelId is { } level) Windows.TryShowPlayWindow(level);
    }
}
