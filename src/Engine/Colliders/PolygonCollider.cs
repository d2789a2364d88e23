using System.Numerics;

namespace Tillory.Engine;

public sealed class PolygonCollider : Collider
{
    public Outline Outline { get; set; } = Outline.None;

    private protected override bool Covers(Vector2 point) => Outline.Contains(point);
}
