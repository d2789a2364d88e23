using System.Numerics;

namespace Tillory.Engine;

/// <summary>A ribbon behind an object that moves. Switching it off removes it; switched on, it begins where the object is then.</summary>
public sealed class Trail : Drawable, ILateUpdate
{
    private readonly List<Point> _points = []; // the oldest first; the last one is the object's own place
    private float _now;

    /// <summary>
    /// Stretched from the end of the trail, at the picture's left, to the object. Without one the trail shows its colours, soft at the edges.
    /// </summary>
    public Sprite? Sprite { get; set; }

    /// <summary>Seconds until a piece of the trail is gone.</summary>
    public float Lifetime { get; set; } = .5f;

    /// <summary>In units, over the life of a piece from 0, at the object, to 1.</summary>
    public Curve Width { get; set; } = new(new CurveKey(0, 20), new CurveKey(1, 0));

    /// <summary>Over the life of a piece from 0, at the object, to 1.</summary>
    public ColorCurve Colors { get; set; } = new((0, Color.White), (1, Color.White.WithAlpha(0)));

    /// <summary>0 covers what lies behind, 1 only adds light to it.</summary>
    public float Glow { get; set; }

    /// <summary>How far the object goes until the next corner, in units of the world.</summary>
    public float Step { get; set; } = 8;

    public void Clear() => _points.Clear();

    void ILateUpdate.LateUpdate()
    {
        _now += Time.Delta;
        int gone = 0;
        while (gone < _points.Count && _now - _points[gone].Born >= Lifetime) gone++;
        _points.RemoveRange(0, gone);

        var here = new Point(new Vector2(Node.Position.X, Node.Position.Y), _now);
        bool isNear = _points.Count switch
        {
            0 => false,
            1 => _points[0].Place == here.Place,
            _ => Vector2.Distance(_points[^2].Place, here.Place) < Step,
        };
        if (isNear) _points[^1] = here;
        else _points.Add(here);
    }

    protected internal override void OnDisabled()
    {
        base.OnDisabled();
        Clear();
    }

    protected internal override void Draw(DrawList list)
    {
        if (_points.Count < 2) return;
        Rect picture = Sprite?.Uv ?? default;
        Span<Vertex> vertices = list.AddQuads(Sprite?.Texture, (_points.Count - 1) * 2);
        float unit = Math.Abs(Node.WorldScale.Y);
        for (int i = 0; i < _points.Count; i++)
        {
            Point point = _points[i];
            float life = Math.Clamp((_now - point.Born) / Lifetime, 0, 1);
            Vector2 way = _points[Math.Min(i + 1, _points.Count - 1)].Place - _points[Math.Max(i - 1, 0)].Place;
            Vector2 side = way == Vector2.Zero ? default : Vector2.Normalize(new Vector2(-way.Y, way.X)) * (Width.At(life) * unit / 2);
            uint color = Colors.At(life).Glowing(Glow), edge = Sprite == null ? 0 : color;
            float u = picture.X + picture.Width * (1 - life);
            var upper = new Vertex(point.Place + side, new Vector2(u, picture.Y), edge);
            var middle = new Vertex(point.Place, new Vector2(u, picture.Center.Y), color);
            var lower = new Vertex(point.Place - side, new Vector2(u, picture.Top), edge);
            // Two quads lie between a point and the next: an upper and a lower half.
            int next = i * 8;
            if (i > 0)
            {
                vertices[next - 6] = upper;
                vertices[next - 5] = middle;
                vertices[next - 2] = middle;
                vertices[next - 1] = lower;
            }
            if (i < _points.Count - 1)
            {
                vertices[next] = middle;
                vertices[next + 1] = upper;
                vertices[next + 4] = lower;
                vertices[next + 5] = middle;
            }
        }
    }

    private readonly record struct Point(Vector2 Place, float Born);
}
