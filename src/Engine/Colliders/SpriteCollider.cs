using System.Numerics;

namespace Tillory.Engine;

/// <summary>The part of the world that the picture of its object fills. Without a picture it covers nothing.</summary>
public sealed class SpriteCollider : Collider
{
    private protected override bool Covers(Vector2 point) => Get<SpriteView>()?.CoversLocally(point) == true;
}
