using System.Numerics;

namespace Tillory.Engine;

/// <summary>One number for both directions, or two.</summary>
[WrittenAs("1 or 2 numbers")]
internal readonly record struct Scaling(Vector2 By)
{
    public static bool TryParse(string text, out Scaling scaling)
    {
        object? by = TextValues.Read(typeof(float), text) is float both ? new Vector2(both) : TextValues.Read(typeof(Vector2), text);
        scaling = new Scaling(by as Vector2? ?? default);
        return by != null;
    }
}
