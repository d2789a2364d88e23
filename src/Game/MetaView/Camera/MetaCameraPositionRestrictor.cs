using System.Numerics;

namespace Tillory.Common.Meta;

/// <summary>Keeps the middle of what the camera shows inside a part of the town, so that the forest round it has no end in sight.</summary>
public sealed class MetaCameraPositionRestrictor : GameComponent, ILateUpdate
{
    public required Camera Camera { get; init; }

    /// <summary>The middle of that part.</summary>
    public Vector2 PositionOffset { get; init; }

    public Vector2 Size { get; init; }

    public Rect Rect => new(PositionOffset.X - Size.X / 2, PositionOffset.Y - Size.Y / 2, Size.X, Size.Y);

    public void LateUpdate()
    {
        Vector3 place = Camera.Node.Position;
        Rect rect = Rect;
        var kept = new Vector3(Math.Clamp(place.X, rect.X, rect.Right), Math.Clamp(place.Y, rect.Y, rect.Top), place.Z);
        if (kept != place) Camera.Node.Position = kept;
    }
}
