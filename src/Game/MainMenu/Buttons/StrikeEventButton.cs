namespace Tillory.MainMenu;

/// <summary>Leads to the map of the road that is open. One with a building in the town has no map: the building itself leads on.</summary>
public sealed class StrikeEventButton : MainMenuEventButton
{
    private static StrikeEventController Road => GameState.Instance.StrikeEventController;

    protected override DateTime? FindEnd() =>
        Road is { ActiveEventIsPlayable: true, ActiveEventHasCustomView: false } ? Road.ActiveEventInfo?.CommonInfo.EndTime : null;

    protected override void Open() => FarmContext.Instance.LoadingService.LoadStrikeEventMeta();
}
