namespace Tillory.Behaviour.Start;

/// <summary>Covers the start scene before the comic begins.</summary>
public sealed class ComicsTransitionView : GameComponent
{
    public float AppearTime { get; init; } = .5f;
    public float DisappearTime { get; init; } = .5f;

    /// <summary>Asleep while nothing is covered.</summary>
    public required CanvasGroup Cover { get; init; }

    public async Task Appear()
    {
        Cover.Node.Active = true;
        Cover.Alpha = 0;
        await Cover.FadeTo(1, AppearTime).WhenOver();
    }

    public async Task Disappear()
    {
        Cover.Alpha = 1;
        await Cover.FadeTo(0, DisappearTime).WhenOver();
        Cover.Node.Active = false;
    }
}
