using System.Numerics;

namespace Tillory.Engine;

/// <summary>What of a stretched picture keeps its size, in units.</summary>
public readonly record struct Border(float Left, float Top, float Right, float Bottom);

/// <summary>A picture on an atlas page. Lengths are units of the world or the interface, measured from the picture's lower left corner.</summary>
public sealed class Sprite(Texture texture, Rect uv) : Asset
{
    public Texture Texture { get; } = texture;

    /// <summary>The part of the texture, from 0 to 1, measured from its UPPER left corner.</summary>
    public Rect Uv { get; } = uv;

    /// <summary>The whole picture, with the empty margin that the atlas leaves out.</summary>
    public required Vector2 Size { get; init; }

    /// <summary>The part of the picture that is on the atlas.</summary>
    public required Rect Area { get; init; }

    /// <summary>The point that stands at an object's position.</summary>
    public required Vector2 Pivot { get; init; }

    public Border Border { get; init; }
}
