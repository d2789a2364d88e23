using System.Numerics;

namespace Tillory.Behaviour.Gameplay;

/// <summary>The moment at which a level's goal is reached: its bar turns to gold, and some words say that the rest is a bonus.</summary>
public sealed class GoalReachedAnim : GameComponent
{
    private const float PopTime = .35f, StayTime = 2.2f, FadeTime = .4f;

    public required Image BarFill { get; init; }
    public required Sprite ReachedBarFill { get; init; }

    /// <summary>Stays on the bar.</summary>
    public required Node Tick { get; init; }

    /// <summary>Shown for a moment over the kitchen.</summary>
    public required CanvasGroup Words { get; init; }

    public required ParticleSystem Sparks { get; init; }
    public required SoundClip Sound { get; init; }

    public void Play()
    {
        SoundHelper.PlaySound(Sound);
        Sparks.Play();
        BarFill.Sprite = ReachedBarFill;
        Words.Alpha = 1;
        Pop(Words.Node).Wait(StayTime).Then(Words.FadeTo(0, FadeTime)).OnDone(() => Words.Node.Active = false);
        Pop(Tick);
    }

    private Motion Pop(Node node)
    {
        node.Active = true;
        node.LocalScale = Vector2.Zero;
        return Motion.Sequence(this).Then(node.ScaleTo(1, PopTime).Eased(Ease.OutBack));
    }
}
