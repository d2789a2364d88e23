using System.Numerics;

namespace Tillory.Events.Windows;

/// <summary>Light that comes from behind the chest, and a ring that runs away from it.</summary>
public sealed class ChestGlow : GameComponent
{
    private const float AppearTime = .35f, StayTime = .5f, FadeTime = .75f, RingTime = .6f, RingFrom = .6f, RingTo = 2.3f;

    public required CanvasGroup Light { get; init; }
    public required Image Ring { get; init; }

    /// <summary>Once.</summary>
    /// <param name="delay">Seconds until it begins.</param>
    public void Play(float delay)
    {
        Clear();
        Ring.Node.LocalScale = new Vector2(RingFrom);
        Motion.Sequence(this).Wait(delay)
            .Then(Light.FadeTo(1, AppearTime)).Wait(StayTime).Then(Light.FadeTo(0, FadeTime));
        Motion.Sequence(this).Wait(delay)
            .Then(() => Ring.Alpha = 1)
            .Then(Ring.Node.ScaleTo(RingTo, RingTime).Eased(Ease.OutQuad)).With(Ring.FadeTo(0, RingTime));
    }

    public void Clear() => Light.Alpha = Ring.Alpha = 0;
}
