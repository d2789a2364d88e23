using System.Numerics;
using System.Runtime.InteropServices;

namespace Tillory.ContentBuilder;

/// <summary>
/// Finds what of a picture has to be filled: the rectangle without its empty corners. Filling costs most of a frame, and most pictures of
/// buildings and trees are empty in their corners.
/// </summary>
public static class SeenShape
{
    // Below that many pixels a shape costs more than it saves.
    private const float SmallestSaving = 2000;

    // Drawn in a quarter of its size, a picture shines this far beyond its pixels.
    private const float Rim = 4;

    private const int Directions = 90;

    /// <summary>Up to eight corners, as shares of the picture from its lower left corner. None when all of it is worth filling.</summary>
    public static Vector2[] CornersOf(PixelImage image)
    {
        var size = new Vector2(image.Width, image.Height);
        Vector2[] all = [Vector2.Zero, new(0, size.Y), size, new(size.X, 0)], shape = all;
        if (size.X * size.Y < SmallestSaving) return [];
        Vector2[] edge = [.. FindEdge(image)];
        for (int quarter = 0; quarter < 4; quarter++) shape = CutCorner(shape, edge, quarter);
        return AreaOf(all) - AreaOf(shape) < SmallestSaving ? [] : [.. shape.Select(corner => corner / size)];
    }

    /// <summary>The outer corners of the first and the last pixel of each row that show anything.</summary>
    private static IEnumerable<Vector2> FindEdge(PixelImage image)
    {
        for (int y = 0; y < image.Height; y++)
        {
            ReadOnlySpan<int> row = MemoryMarshal.Cast<byte, int>(image.Pixels).Slice(y * image.Width, image.Width);
            int first = row.IndexOfAnyExcept(0), last = row.LastIndexOfAnyExcept(0) + 1;
            if (first < 0) continue;
            int top = image.Height - y;
            yield return new Vector2(first, top);
            yield return new Vector2(first, top - 1);
            yield return new Vector2(last, top);
            yield return new Vector2(last, top - 1);
        }
    }

    /// <summary>Tries straight cuts in all directions of a quarter turn and makes the one that leaves least.</summary>
    private static Vector2[] CutCorner(Vector2[] shape, Vector2[] edge, int quarter)
    {
        Vector2[] best = shape;
        for (int i = 1; i < Directions; i++)
        {
            (float sin, float cos) = MathF.SinCos((quarter + (float)i / Directions) * MathF.PI / 2);
            var outwards = new Vector2(cos, sin);
            Vector2[] cut = Cut(shape, outwards, edge.Max(point => Vector2.Dot(point, outwards)) + Rim);
            if (AreaOf(cut) < AreaOf(best)) best = cut;
        }
        return best;
    }

    private static Vector2[] Cut(Vector2[] shape, Vector2 outwards, float reach)
    {
        List<Vector2> kept = [];
        for (int i = 0; i < shape.Length; i++)
        {
            Vector2 a = shape[i], b = shape[(i + 1) % shape.Length];
            float before = reach - Vector2.Dot(a, outwards), after = reach - Vector2.Dot(b, outwards);
            if (before >= 0) kept.Add(a);
            if (before * after < 0) kept.Add(Vector2.Lerp(a, b, before / (before - after)));
        }
        return [.. kept];
    }

    private static float AreaOf(Vector2[] shape)
    {
        float twice = 0;
        for (int i = 0; i < shape.Length; i++)
        {
            Vector2 a = shape[i], b = shape[(i + 1) % shape.Length];
            twice += a.X * b.Y - a.Y * b.X;
        }
        return Math.Abs(twice) / 2;
    }
}
