using System.Numerics;

namespace Tillory.Behaviour.Gameplay;

/// <summary>Pops up where something cannot be done, and stays until a busy player has seen it.</summary>
public sealed class RefusalSign : GameComponent
{
    private const float PopTime = .25f, StayTime = .9f, ShrinkTime = .15f;

    private Motion? _motion;

    /// <summary>Hidden until then.</summary>
    public required Node Picture { get; init; }

    public void Show()
    {
        _motion?.Kill();
        Picture.Active = true;
        Picture.LocalScale = Vector2.Zero;
        _motion = Motion.Sequence(this).Then(Picture.ScaleTo(1, PopTime).Eased(Ease.OutBack)).Wait(StayTime).Then(Picture.ScaleTo(0, ShrinkTime))
            .OnDone(() => Picture.Active = false);
    }
}
