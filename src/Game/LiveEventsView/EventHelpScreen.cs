namespace Tillory.Events.Windows;

/// <summary>The rules of an event. They lie over the window that they belong to.</summary>
public sealed class EventHelpScreen : GameComponent
{
    private const float FadeTime = 1;

    private Motion? _fade;

    public required CanvasGroup CanvasGroup { get; init; }

    /// <summary>One fills the whole screen.</summary>
    public required List<Button> HideButtons { get; init; }

    public bool IsShown => Node.Active;

    public void Show()
    {
        Node.Active = true;
        CanvasGroup.Alpha = 0;
        _fade = CanvasGroup.FadeTo(1, FadeTime);
    }

    public void Hide()
    {
        _fade?.Kill();
        Node.Active = false;
    }
}
