namespace Tillory.MainMenu;

public sealed class EndlessEventButtonPlaceholder : EventButtonPlaceholder<EndlessEventButton>
{
    protected override bool NeedShow => GameState.Instance.EndlessGameplayController.IsActive;
}
