namespace Tillory.Engine;

public sealed class CircleCollider : Collider
{
    public float Radius { get; set; } = .5f;
}
