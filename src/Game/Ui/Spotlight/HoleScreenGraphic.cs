/*
 * Covers a rectangle with shapes that leave round gaps for the lights. Show keeps the current
 * lights and marks the graphic changed; Draw works from a copy of them. DrawArea splits the
 * rectangle wherever a gap separates the lights, and DrawTogether shares each remaining piece out
 * among its lights. DrawAround lays quads about each light, which DrawPart clips with Cut to that
 * light's share.
 */
using System.Numerics;

namespace Tillory.Tutorial;

/// <summary>Fills its rectangle with its colour, but for some round lights with soft rims. Lights may overlap.</summary>
public sealed class HoleScreenGraphic : Graphic
{
    /// <summary>
    /// A cut adds at most one corner to a convex shape. Four corners, four area sides and five
    /// other lights make at most 13; nine lights in one group would need all 16.
    /// </summary>
    private const int Sides = 64, MostCorners = 16;

    /// <summary>The share of a light's radius at which it begins to get dark.</summary>
    private const float Rim = .88f;

    /// <summary>
    /// One entry more than Sides, so that Directions[i + 1] exists for the last side too and closes
    /// the circle.
    /// </summary>
    private static readonly Vector2[] Directions = [.. Enumerable.Range(0, Sides + 1)
        .Select(static i => new Vector2(MathF.Cos(MathF.Tau * i / Sides), MathF.Sin(MathF.Tau * i / Sides)))];
    private static readonly Comparison<Light>[] ByStart = [static (a, b) => a.Start(0).CompareTo(b.Start(0)),
        static (a, b) => a.Start(1).CompareTo(b.Start(1))];

    private Light[] _lights = [];

    /// <summary>In world units.</summary>
    public readonly record struct Light(Vector2 Center, float Radius)
    {
        public float Start(int axis) => Center[axis] - Radius;
        public float End(int axis) => Center[axis] + Radius;
    }

    /// <param name="Darkness">From 0 to 1.</param>
    private readonly record struct Corner(Vector2 Place, float Darkness);

    /// <summary>Everything on the side to which the arrow does not point.</summary>
    private readonly record struct HalfPlane(Vector2 Arrow, float Reach)
    {
        /// <summary>
        /// Positive means outside, zero or less means kept.
        /// </summary>
        public float Beyond(Corner corner) => Vector2.Dot(Arrow, corner.Place) - Reach;
    }

    public void Show(ReadOnlySpan<Light> lights)
    {
        // Compares by value and order, so lights that stand still cause no change.
        if (lights.SequenceEqual(_lights)) return;
        if (lights.Length != _lights.Length) _lights = new Light[lights.Length];
        lights.CopyTo(_lights);
        MarkChanged();
    }

    protected override void Draw(DrawList list, Color color)
    {
        // DrawArea sorts what it is given. Sorting _lights itself could make Show see a difference
        // where there is none.
        Span<Light> lights = stackalloc Light[_lights.Length];
        _lights.CopyTo(lights);
        DrawArea(list, color, Area.Transform(Node.World), lights);
    }

    /// <summary>Lights that lie side by side get an area each. The borders between those are upright, so that no seam is seen.</summary>
    private static void DrawArea(DrawList list, Color color, Rect area, Span<Light> lights)
    {
        // Without lights the loop is skipped and DrawTogether adds nothing, so this is all that is
        // drawn.
        if (lights.Length == 0) list.AddRect(area, color);
        for (int axis = 0; axis < 2 && lights.Length > 1; axis++)
        {
            lights.Sort(ByStart[axis]);
            float end = lights[0].End(axis);
            for (int i = 1; i < lights.Length; i++)
            {
                // The furthest end so far counts, not the last light's: with spans 0 to 10, 2 to 4
                // and 12 to 14, the border falls at 11.
                float start = lights[i].Start(axis);
                if (start > end)
                {
                    (Rect first, Rect second) = Split(area, axis, (start + end) / 2);
                    DrawArea(list, color, first, lights[..i]);
                    DrawArea(list, color, second, lights[i..]);
                    return;
                }
                end = Math.Max(end, lights[i].End(axis));
            }
        }
        DrawTogether(list, color, area, lights);
    }

    private static (Rect First, Rect Second) Split(Rect area, int axis, float border)
    {
        if (axis == 0)
        {
            // Lights may lie outside the area; an unclamped border would give one half a negative
            // size.
            border = Math.Clamp(border, area.X, area.Right);
            return (area with { Width = border - area.X }, new Rect(border, area.Y, area.Right - border, area.Height));
        }
        border = Math.Clamp(border, area.Y, area.Top);
        return (area with { Height = border - area.Y }, new Rect(area.X, border, area.Width, area.Top - border));
    }

    /// <summary>Each light darkens the part of the area that is nearest to its own rim, so that no place is darkened twice.</summary>
    private static void DrawTogether(DrawList list, Color color, Rect area, ReadOnlySpan<Light> lights)
    {
        // Without lights there must still be room for the four sides. These stay, while the planes
        // behind them are overwritten for each light.
        Span<HalfPlane> part = stackalloc HalfPlane[4 + Math.Max(0, lights.Length - 1)];
        part[0] = new HalfPlane(Vector2.UnitX, area.Right);
        part[1] = new HalfPlane(-Vector2.UnitX, -area.X);
        part[2] = new HalfPlane(Vector2.UnitY, area.Top);
        part[3] = new HalfPlane(-Vector2.UnitY, -area.Y);
        for (int i = 0; i < lights.Length; i++)
        {
            int planes = 4;
            for (int other = 0; other < lights.Length; other++)
                if (other != i) part[planes++] = Between(lights[i], lights[other], isFirst: i < other);
            DrawAround(list, color, lights[i], area, part);
        }
    }

    /// <summary>What is nearer to the rim of the first light. Of two that are the same one gets nothing.</summary>
    private static HalfPlane Between(Light light, Light other, bool isFirst)
    {
        // The zero arrow makes Beyond the same everywhere: -1 keeps all for the earlier light, 1
        // drops all for the later.
        if (light == other) return new HalfPlane(Vector2.Zero, isFirst ? 1 : -1);
        // Compares squared distance minus squared radius. For radius 1 at x = 0 and radius 3 at x
        // = 4, reach is 8 and the arrow 8 long, so the border is x = 1, where the rims touch.
        float reach = other.Center.LengthSquared() - other.Radius * other.Radius - light.Center.LengthSquared() + light.Radius * light.Radius;
        return new HalfPlane(2 * (other.Center - light.Center), reach);
    }

    private static void DrawAround(DrawList list, Color color, Light light, Rect area, ReadOnlySpan<HalfPlane> part)
    {
        // Well past the area's furthest corner, so the flat outer sides don't cut into it.
        float far = 2 * (Vector2.Distance(light.Center, area.Center) + area.Size.Length());
        for (int i = 0; i < Sides; i++)
        {
            Vector2 from = Directions[i], to = Directions[i + 1];
            Corner a = At(from, light.Radius, 1);
            Corner b = At(to, light.Radius, 1);
            // The soft rim: at radius 100 darkness rises from 0 at 88 to 1 at 100. Nothing is
            // drawn further in.
            DrawPart(list, color, part, a, b, At(to, light.Radius * Rim, 0), At(from, light.Radius * Rim, 0));
            DrawPart(list, color, part, a, b, At(to, far, 1), At(from, far, 1));
        }

        Corner At(Vector2 direction, float distance, float darkness) => new(light.Center + direction * distance, darkness);
    }

    private static void DrawPart(DrawList list, Color color, ReadOnlySpan<HalfPlane> part, Corner a, Corner b, Corner c, Corner d)
    {
        Span<Corner> shape = stackalloc Corner[MostCorners], cut = stackalloc Corner[MostCorners];
        shape[0] = a;
        shape[1] = b;
        shape[2] = c;
        shape[3] = d;
        int count = 4;
        foreach (HalfPlane plane in part)
        {
            // Cut reads one buffer while it writes the other, so the result is copied back before
            // the next plane.
            count = Cut(shape[..count], plane, cut);
            if (count < 3) return;
            cut[..count].CopyTo(shape);
        }
        Span<Vertex> drawn = list.AddShape(null, count);
        for (int i = 0; i < count; i++) drawn[i] = new Vertex(shape[i].Place, default, color.WithAlpha(color.A * shape[i].Darkness).Premultiplied);
    }

    /// <summary>Keeps what lies in a half-plane. Answers with the number of corners that this has.</summary>
    private static int Cut(ReadOnlySpan<Corner> shape, HalfPlane plane, Span<Corner> result)
    {
        int count = 0;
        // Starting from the last corner includes the edge that closes the shape.
        Corner last = shape[^1];
        float lastBeyond = plane.Beyond(last);
        foreach (Corner corner in shape)
        {
            float beyond = plane.Beyond(corner);
            if (lastBeyond > 0 != beyond > 0)
            {
                // The signs differ here, so the divisor is not zero. From -1 to 3 the share is
                // .25, and darkness is blended alike to keep the rim smooth.
                float share = lastBeyond / (lastBeyond - beyond);
                result[count++] = new Corner(Vector2.Lerp(last.Place, corner.Place, share), float.Lerp(last.Darkness, corner.Darkness, share));
            }
            if (beyond <= 0) result[count++] = corner;
            last = corner;
            lastBeyond = beyond;
        }
        return count;
    }
}
