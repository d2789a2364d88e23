using System.Numerics;

namespace Tillory.Behaviour.Gameplay;

/// <summary>Pops up where something cannot be done, and stays until a busy player has seen it.</summary>
public sealed class RefusalSign : GameComponent
{
    private const float PopTime = .25f, StayTime = .9f, ShrinkTime = .15f, ShakeTime = .45f;

    private static readonly Vector2 ShakeStrength = new(22, 0);

    private Motion? _motion, _shake;

    /// <summary>Hidden until then.</summary>
    public required Node Picture { get; init; }

    /// <summary>Shaken like a head meanwhile.</summary>
    public Node? Shaken { get; init; }

    public SoundClip? Sound { get; init; }

    public void Show()
    {
        if (Sound != null) SoundHelper.PlaySound(Sound);
        _shake?.Complete();
        _shake = Shaken?.ShakePlace(ShakeStrength, ShakeTime, randomness: 0).OwnedBy(this);
        _motion?.Kill();
        Picture.Active = true;
        Picture.LocalScale = Vector2.Zero;
        _motion = Motion.Sequence(this).Then(Picture.ScaleTo(1, PopTime).Eased(Ease.OutBack)).Wait(StayTime).Then(Picture.ScaleTo(0, ShrinkTime))
            .OnDone(() => Picture.Active = false);
    }
}
