using System.Numerics;

namespace Tillory.Common.Meta;

/// <summary>Covers cells of a tile map with grass.</summary>
public sealed class Meadow : Component
{
    public required TileMap Lawn { get; init; }
    public required List<Sprite> Grass { get; init; }

    /// <summary>The first cell.</summary>
    public Vector2 From { get; init; } = new(-12);

    /// <summary>The last cell.</summary>
    public Vector2 To { get; init; } = new(12);

    protected override void OnCreated()
    {
        for (int x = (int)From.X; x <= To.X; x++)
            for (int y = (int)From.Y; y <= To.Y; y++) Lawn.Set(x, y, Grass[(x * x * 3 + y * y * 5 + Math.Abs(x * y)) % Grass.Count]);
    }
}
