namespace Tillory.MainMenu;

/// <summary>Makes room while the characters talk.</summary>
public sealed class AwayInDialogs : GameComponent
{
    public required CanvasGroup Group { get; init; }

    protected override void OnStarted()
    {
        Listen<DialogStarted>(_ => Show(false));
        Listen<DialogFinished>(_ => Show(true));
    }

    private void Show(bool isShown)
    {
        Group.Alpha = isShown ? 1 : 0;
        Group.TakesTaps = isShown;
    }
}
