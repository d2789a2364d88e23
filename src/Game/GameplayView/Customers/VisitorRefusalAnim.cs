using System.Numerics;

namespace Tillory.Behaviour.Gameplay;

/// <summary>A customer who is brought the wrong thing, or nothing, shakes the order at the farmer.</summary>
public sealed class VisitorRefusalAnim : BaseFarmComponent
{
    private const float ShakeTime = .7f;

    private static readonly Vector2 ShakeStrength = new(26, 0);

    private Motion? _shake;

    public required VisitorPOI Station { get; init; }
    public required Node Order { get; init; }

    /// <summary>For a wrong dish.</summary>
    public required RefusalSign Sign { get; init; }

    protected override void InitInternal(Level level) => Listen(Station.OnUseFailed, () =>
    {
        if (!Station.VisitorPlace.IsVisitorActive) return;
        _shake?.Complete();
        _shake = Order.ShakePlace(ShakeStrength, ShakeTime, randomness: 0);
        if (!level.Farmer.HandsFree) Sign.Show();
    });
}
