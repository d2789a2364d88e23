namespace Tillory.Events.Map;

/// <summary>Leads from the map to the menu.</summary>
public sealed class StrikeEventExitButton : BaseGameComponent<StrikeEventMetaStarter>
{
    public required Button Button { get; init; }

    protected override void InitInternal(StrikeEventMetaStarter starter) => Listen(Button, StrikeEventMetaManager.LoadMainMenu);
}
