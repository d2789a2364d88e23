namespace Tillory.Behaviour.Gameplay;

/// <summary>The picture beside a count of the bar. It moves when something arrives to be counted.</summary>
public sealed class FarmCounterIcon : GameComponent
{
    public required FigureGraphic Animation { get; init; }
    [AnimationName(nameof(Animation))] public string BounceAnimationName { get; init; } = "bounce";

    /// <summary>For the last of several that arrive.</summary>
    [AnimationName(nameof(Animation))] public string FinalBounceAnimationName { get; init; } = "bounce";

    public required ParticleSystem Sparks { get; init; }

    public void Bounce() => Animation.Player.Play(BounceAnimationName);

    public void BounceWithSparks()
    {
        Animation.Player.Play(FinalBounceAnimationName);
        Sparks.Play();
    }
}
