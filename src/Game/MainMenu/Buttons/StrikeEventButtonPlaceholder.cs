namespace Tillory.MainMenu;

public sealed class StrikeEventButtonPlaceholder : EventButtonPlaceholder<StrikeEventButton>
{
    protected override bool NeedShow => GameState.Instance.StrikeEventController.ActiveEventIsPlayable;
}
