using System.Numerics;

namespace Tillory.Common.Meta;

/// <summary>Lets grass grow on a tile map, on every other cell or so.</summary>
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
        {
            for (int y = (int)From.Y; y <= To.Y; y++)
            {
                int kind = (x * x * 3 + y * y * 5 + Math.Abs(x * y)) % (Grass.Count * 2 - 1);
                if (kind < Grass.Count) Lawn.Set(x, y, Grass[kind]);
            }
        }
    }
}
