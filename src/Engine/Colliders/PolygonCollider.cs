using System.Numerics;

namespace Tillory.Engine;

/// <summary>An area inside one or several closed paths. Where two overlap there is a hole.</summary>
public sealed class PolygonCollider : Collider
{
    public List<Vector2[]> Paths { get; set; } = [];
}
