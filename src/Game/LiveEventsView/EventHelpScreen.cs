namespace Tillory.Events.Windows;

/// <summary>The rules of an event. They cover the window that they belong to.</summary>
public sealed class EventHelpScreen : GameComponent
{
    private const float FadeTime = 1;

    private Motion? _fade;

    public required CanvasGroup CanvasGroup { get; init; }

    /// <summary>The rest of the window, which is not seen meanwhile.</summary>
    public required CanvasGroup Covered { get; init; }

    /// <summary>One fills the whole screen.</summary>
    public required List<Button> HideButtons { get; init; }

    public bool IsShown => Node.Active;

    public void Show()
    {
        Node.Active = true;
        Covered.Alpha = CanvasGroup.Alpha = 0;
        _fade = CanvasGroup.FadeTo(1, FadeTime);
    }

    public void Hide()
    {
        _fade?.Kill();
        Node.Active = false;
        Covered.Alpha = 1;
    }
}
