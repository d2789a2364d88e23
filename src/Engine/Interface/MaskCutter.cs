using System.Numerics;

namespace Tillory.Engine;

/// <summary>
/// Cuts triangles along a shape that the graphics device cannot cut by itself. The shape is an inner part, which shows everything, and
/// strips around it, in each of which the picture fades towards the outside.
/// </summary>
internal static class MaskCutter
{
    private const int EllipseSides = 40;

    // A triangle gets at most one more corner from each side that cuts it.
    private const int MostCorners = EllipseSides + 3;

    /// <param name="place">From the space of <paramref name="area"/> to the world.</param>
    public static void Cut(DrawList from, DrawList to, MaskShape shape, Rect area, float softness, in Matrix3x2 place)
    {
        if (area.Width <= 0 || area.Height <= 0 || !Matrix3x2.Invert(place, out Matrix3x2 back)) return;
        // Without a strip to fade in, a round edge would show its pixels.
        softness = Math.Min(Math.Max(softness, 1), Math.Min(area.Width, area.Height) / 2);
        int sides = shape == MaskShape.Ellipse ? EllipseSides : 4;
        Span<Vector2> outer = stackalloc Vector2[sides], inner = stackalloc Vector2[sides];
        for (int i = 0; i < sides; i++)
        {
            Vector2 direction = DirectionOf(i, sides);
            outer[i] = area.Center + direction * area.Size / 2;
            inner[i] = area.Center + direction * (area.Size / 2 - new Vector2(softness));
        }

        Rect? clip = to.Clip;
        Span<Corner> triangle = stackalloc Corner[3];
        foreach (DrawBatch batch in from.Batches)
        {
            to.Clip = clip is { } all && batch.Clip is { } own ? all.Intersect(own) : batch.Clip ?? clip;
            ReadOnlySpan<int> indices = from.Indices.Slice(batch.FirstIndex, batch.IndexCount);
            for (; indices.Length >= 3; indices = indices[3..])
            {
                for (int i = 0; i < 3; i++) triangle[i] = Corner.Of(from.Vertices[indices[i]], back);
                Cut(triangle, to, batch.Texture, outer, inner, place);
            }
        }
        to.Clip = clip;
    }

    /// <summary>Corners in the order in which they go around, counter-clockwise.</summary>
    private static Vector2 DirectionOf(int corner, int sides)
    {
        if (sides == 4) return new Vector2(corner is 0 or 3 ? -1 : 1, corner < 2 ? -1 : 1);
        (float sin, float cos) = MathF.SinCos(corner * MathF.Tau / sides);
        return new Vector2(cos, sin);
    }

    private static void Cut(ReadOnlySpan<Corner> triangle, DrawList to, Texture? texture,
        ReadOnlySpan<Vector2> outer, ReadOnlySpan<Vector2> inner, in Matrix3x2 place)
    {
        AddPart(triangle, to, texture, inner, default, place);
        Span<Vector2> strip = stackalloc Vector2[4];
        for (int i = 0; i < outer.Length; i++)
        {
            int next = (i + 1) % outer.Length;
            strip[0] = outer[i];
            strip[1] = outer[next];
            strip[2] = inner[next];
            strip[3] = inner[i];
            Vector2 inwards = Vector2.Normalize(new Vector2(strip[0].Y - strip[1].Y, strip[1].X - strip[0].X));
            float width = Vector2.Dot(strip[3] - strip[0], inwards);
            AddPart(triangle, to, texture, strip, new Fading(strip[0], inwards / width), place);
        }
    }

    /// <summary>Adds what of a triangle lies within a shape without dents.</summary>
    private static void AddPart(ReadOnlySpan<Corner> triangle, DrawList to, Texture? texture, ReadOnlySpan<Vector2> shape, Fading fading, in Matrix3x2 place)
    {
        Span<Corner> corners = stackalloc Corner[MostCorners], cut = stackalloc Corner[MostCorners];
        triangle.CopyTo(corners);
        int count = 3;
        for (int i = 0; i < shape.Length && count > 0; i++)
        {
            count = CutAlong(shape[i], shape[(i + 1) % shape.Length], corners[..count], cut);
            Span<Corner> swap = corners;
            corners = cut;
            cut = swap;
        }
        if (count < 3) return;

        Span<Vertex> vertices = to.AddShape(texture, count);
        for (int i = 0; i < count; i++) vertices[i] = corners[i].ToVertex(place, fading.At(corners[i].Position));
    }

    private static int CutAlong(Vector2 from, Vector2 to, ReadOnlySpan<Corner> corners, Span<Corner> kept)
    {
        var inwards = new Vector2(from.Y - to.Y, to.X - from.X);
        int count = 0;
        for (int i = 0; i < corners.Length; i++)
        {
            Corner a = corners[i], b = corners[(i + 1) % corners.Length];
            float before = Vector2.Dot(inwards, a.Position - from), after = Vector2.Dot(inwards, b.Position - from);
            if (before >= 0) kept[count++] = a;
            if (before * after < 0) kept[count++] = Corner.Lerp(a, b, before / (before - after));
        }
        return count;
    }

    /// <summary>How much is seen at a point: nothing at the outer line, everything at the inner one. Without lines, everything everywhere.</summary>
    private readonly record struct Fading(Vector2 Outside, Vector2 Inwards)
    {
        public float At(Vector2 point) => Inwards == default ? 1 : Math.Clamp(Vector2.Dot(point - Outside, Inwards), 0, 1);
    }

    private readonly record struct Corner(Vector2 Position, Vector2 Uv, Vector4 Color)
    {
        public static Corner Of(Vertex vertex, in Matrix3x2 back)
        {
            uint bits = vertex.Color;
            return new Corner(Vector2.Transform(vertex.Position, back), vertex.Uv, new Vector4(bits & 255, bits >> 8 & 255, bits >> 16 & 255, bits >> 24));
        }

        public static Corner Lerp(Corner a, Corner b, float share) =>
            new(Vector2.Lerp(a.Position, b.Position, share), Vector2.Lerp(a.Uv, b.Uv, share), Vector4.Lerp(a.Color, b.Color, share));

        public Vertex ToVertex(in Matrix3x2 place, float seen)
        {
            Vector4 color = Color * seen + new Vector4(.5f);
            uint bits = (uint)color.X | (uint)color.Y << 8 | (uint)color.Z << 16 | (uint)color.W << 24;
            return new Vertex(Vector2.Transform(Position, place), Uv, bits);
        }
    }
}
