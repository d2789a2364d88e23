namespace Tillory.MainMenu;

/// <summary>Leads to the map of the road that is open. One with a building in the town has no map.</summary>
public sealed class StrikeEventButton : MainMenuEventButton
{
    protected override DateTime? FindEnd() => State.StrikeEventController is { ActiveEventIsPlayable: true, ActiveEventHasCustomView: false } road
        ? road.ActiveEventInfo?.CommonInfo.EndTime
        : null;

    protected override void Open() => FarmContext.Instance.LoadingService.LoadStrikeEventMeta();
}
