using System.Numerics;

namespace Tillory.Engine;

public sealed class CircleCollider : Collider
{
    public float Radius { get; set; } = .5f;

    private protected override bool Covers(Vector2 point) => point.LengthSquared() <= Radius * Radius;
}
