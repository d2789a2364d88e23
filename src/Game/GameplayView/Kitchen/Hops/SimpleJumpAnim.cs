using System.Numerics;

namespace Tillory.Behaviour.Gameplay;

/// <summary>The short hop with which things of the kitchen answer.</summary>
public sealed class SimpleJumpAnim : GameComponent
{
    private Motion? _motion;

    public required Node Target { get; init; }
    public float AnimDuration { get; init; } = .5f;
    public float AnimScaleValue { get; init; } = .2f;
    public float JumpHeight { get; init; } = 40;

    /// <summary>Asked again while it hops, it begins anew. Otherwise it just goes on.</summary>
    public bool RestartsOnRepeat { get; init; }

    public void TryPlayAnim()
    {
        if (_motion is { IsPlaying: true } && !RestartsOnRepeat) return;
        _motion?.Complete();
        _motion = Target.JumpLocallyTo(new Vector2(Target.LocalPosition.X, Target.LocalPosition.Y), JumpHeight, AnimDuration)
            .With(Target.PunchScale(new Vector2(AnimScaleValue), AnimDuration, vibrato: 0)).OwnedBy(this);
    }
}
