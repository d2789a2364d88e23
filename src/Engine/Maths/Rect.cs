using System.Numerics;

namespace Tillory.Engine;

/// <summary>An upright rectangle; y grows upwards, so X and Y are its lower left corner.</summary>
public readonly record struct Rect(float X, float Y, float Width, float Height)
{
    public float Right => X + Width;
    public float Top => Y + Height;
    public Vector2 Center => new(X + Width / 2, Y + Height / 2);
    public Vector2 Size => new(Width, Height);

    public bool Contains(Vector2 point) => point.X >= X && point.X < Right && point.Y >= Y && point.Y < Top;

    public bool Overlaps(Rect other) => X < other.Right && other.X < Right && Y < other.Top && other.Y < Top;

    /// <summary>What both cover; without width or height when they don't meet.</summary>
    public Rect Intersect(Rect other)
    {
        float x = Math.Max(X, other.X), y = Math.Max(Y, other.Y);
        return new Rect(x, y, Math.Max(0, Math.Min(Right, other.Right) - x), Math.Max(0, Math.Min(Top, other.Top) - y));
    }

    /// <summary>The upright rectangle around this one after it was moved, turned and stretched.</summary>
    public Rect Transform(in Matrix3x2 matrix)
    {
        Vector2 center = Vector2.Transform(Center, matrix);
        float width = MathF.Abs(Width * matrix.M11) + MathF.Abs(Height * matrix.M21);
        float height = MathF.Abs(Width * matrix.M12) + MathF.Abs(Height * matrix.M22);
        return new Rect(center.X - width / 2, center.Y - height / 2, width, height);
    }

    public static Rect FromCorners(Vector2 min, Vector2 max) => new(min.X, min.Y, max.X - min.X, max.Y - min.Y);
}
