namespace Tillory.MainMenu;

/// <summary>Leads to the suns after the last farm. Their end is told only when it is near.</summary>
public sealed class EndlessEventButton : MainMenuEventButton
{
    protected override DateTime? FindEnd()
    {
        EndlessGameplayController endless = GameState.Instance.EndlessGameplayController;
        if (!endless.IsActive) return null;
        return endless.ShowEventTimer ? endless.EventEndTime : DateTime.MaxValue;
    }

    protected override void Open() => Windows.TryShowEndlessGameplayEventInProgressWindow().Forget(this);
}
