namespace Tillory.MainMenu;

/// <summary>Makes room while the characters talk.</summary>
public sealed class AwayInDialogs : GameComponent
{
    private const float FadeDuration = .3f;

    private Motion? _fading;

    public required CanvasGroup Group { get; init; }

    protected override void OnStarted()
    {
        Listen<DialogStarted>(_ => Show(false));
        Listen<DialogFinished>(_ => Show(true));
    }

    private void Show(bool isShown)
    {
        _fading?.Kill();
        _fading = Group.FadeTo(isShown ? 1 : 0, FadeDuration);
        Group.TakesTaps = isShown;
    }
}
