using System.Numerics;

namespace Tillory.Ui;

/// <summary>Answers a tap on a button that cannot be used yet: it shakes its head, with a soft no.</summary>
public sealed class LockedAnswer : GameComponent, IClicked
{
    private const float ShakeTime = .4f;
    private static readonly Vector2 ShakeStrength = new(20, 0);

    private Motion? _shake;

    public required Button Button { get; init; }
    public required SoundClip Sound { get; init; }

    void IClicked.OnClicked(Touch touch)
    {
        if (Button.Interactable) return;
        SoundHelper.PlayUi(Sound);
        _shake?.Complete();
        _shake = Node.AddRect().Shake(ShakeStrength, ShakeTime, randomness: 0);
    }
}
