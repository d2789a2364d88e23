using System.Globalization;
using System.Numerics;

namespace Tillory.Engine;

/// <summary>An area inside one or several closed paths. Where two of them overlap there is a hole.</summary>
public sealed class Outline(params Vector2[][] paths)
{
    public static readonly Outline None = new();

    public IReadOnlyList<Vector2[]> Paths { get; } = paths;

    public bool Contains(Vector2 point)
    {
        bool inside = false;
        foreach (Vector2[] path in paths) inside ^= IsInside(path, point);
        return inside;
    }

    internal static bool IsInside(ReadOnlySpan<Vector2> path, Vector2 point)
    {
        bool inside = false;
        Vector2 a = path[^1];
        foreach (Vector2 b in path)
        {
            // Counts the sides that a ray to the right crosses.
            if (a.Y > point.Y != b.Y > point.Y && point.X < a.X + (b.X - a.X) * (point.Y - a.Y) / (b.Y - a.Y)) inside = !inside;
            a = b;
        }
        return inside;
    }

    /// <summary>Reads the corners' x and y one after another: "0 0 100 0 50 80". A semicolon begins another path.</summary>
    public static bool TryParse(string text, out Outline outline)
    {
        outline = None;
        string[] parts = text.Split(';');
        var paths = new Vector2[parts.Length][];
        for (int i = 0; i < parts.Length; i++)
        {
            string[] numbers = parts[i].Split((char[]?)null, StringSplitOptions.RemoveEmptyEntries);
            if (numbers.Length < 6 || numbers.Length % 2 != 0) return false;
            paths[i] = new Vector2[numbers.Length / 2];
            for (int j = 0; j < numbers.Length; j++)
            {
                if (!float.TryParse(numbers[j], NumberStyles.Float, CultureInfo.InvariantCulture, out float number)) return false;
                paths[i][j / 2][j % 2] = number;
            }
        }
        outline = new Outline(paths);
        return true;
    }
}
