using System.Numerics;

namespace Tillory.Engine;

/// <summary>The part of the world that the picture of its object fills. Without a picture it covers nothing.</summary>
public sealed class SpriteCollider : Collider
{
    private protected override bool Covers(Vector2 point)
    {
        if (Get<SpriteView>() is not { IsActiveAndEnabled: true, Sprite: { } sprite } view) return false;
        if (view.FlipX) point.X = -point.X;
        if (view.FlipY) point.Y = -point.Y;
        Rect area = sprite.Area;
        Vector2 place = point + sprite.Pivot;
        if (!area.Contains(place)) return false;
        return sprite.Corners.Length == 0 || Outline.IsInside(sprite.Corners, (place - new Vector2(area.X, area.Y)) / area.Size);
    }
}
