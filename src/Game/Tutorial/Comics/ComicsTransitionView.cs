/*
 * Fades a cover in and out through the alpha of CanvasGroup; each task ends when its fade is over.
 */
namespace Tillory.Behaviour.Start;

/// <summary>Covers the start scene before the comic begins.</summary>
public sealed class ComicsTransitionView : GameComponent
{
    public float AppearTime { get; init; } = .5f;
    public float DisappearTime { get; init; } = .5f;

    /// <summary>Asleep while nothing is covered.</summary>
    public required CanvasGroup CanvasGroup { get; init; }

    public async Task Appear()
    {
        CanvasGroup.Node.Active = true;
        CanvasGroup.Alpha = 0;
        await CanvasGroup.FadeTo(1, AppearTime).WhenOver();
    }

    public async Task Disappear()
    {
        CanvasGroup.Alpha = 1;
        await CanvasGroup.FadeTo(0, DisappearTime).WhenOver();
        // Comes only after the fade, or the cover would vanish at once instead of growing clear.
        CanvasGroup.Node.Active = false;
    }
}
