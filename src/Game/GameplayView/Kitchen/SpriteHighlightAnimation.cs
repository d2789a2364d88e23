/*
 * Repeats a short punch of Target's scale with a pause after each. Play and Stop can be called
 * every frame: Play leaves an active motion alone, and Stop does nothing when there is none.
 */
using System.Numerics;

namespace Tillory.Behaviour.Gameplay;

/// <summary>Draws the eye to something: it gives a start now and then.</summary>
public sealed class SpriteHighlightAnimation : GameComponent
{
    private const float Interval = 2, PunchDuration = .5f, PunchStrength = .1f;

    private Motion? _motion;

    public required Node Target { get; init; }

    public void Play()
    {
        if (_motion is { IsActive: true }) return;
        Target.LocalScale = Vector2.One;
        _motion = Motion.Sequence(this).Then(Target.PunchScale(new Vector2(PunchStrength), PunchDuration)).Wait(Interval).Looped();
    }

    public void Stop()
    {
        if (_motion == null) return;
        _motion.Kill();
        _motion = null;
        // Killing the motion in mid-punch would otherwise leave Target at an odd size.
        Target.LocalScale = Vector2.One;
    }
}
