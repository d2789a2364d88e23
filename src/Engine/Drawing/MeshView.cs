using System.Numerics;
using System.Runtime.InteropServices;

namespace Tillory.Engine;

/// <summary>Shows triangles that the game makes itself, in its object's space. Both sides are visible.</summary>
public sealed class MeshView : Drawable
{
    private readonly List<Vertex> _vertices = [];
    private readonly List<int> _triangles = [];

    /// <summary>None: the triangles show the colours of their points.</summary>
    public Texture? Texture { get; set; }

    /// <summary>Adds a point and answers with its number.</summary>
    /// <param name="uv">The point's place in the texture, from its upper left corner.</param>
    public int AddPoint(Vector2 point, Color color, Vector2 uv = default)
    {
        _vertices.Add(new Vertex(point, uv, color.Premultiplied));
        return _vertices.Count - 1;
    }

    public void AddTriangle(int a, int b, int c)
    {
        if (Math.Min(a, Math.Min(b, c)) < 0 || Math.Max(a, Math.Max(b, c)) >= _vertices.Count)
            throw new ArgumentOutOfRangeException(nameof(a), $"A triangle of the points {a}, {b} and {c} in a mesh of {_vertices.Count}.");
        _triangles.AddRange([a, b, c]);
    }

    public void Clear()
    {
        _vertices.Clear();
        _triangles.Clear();
    }

    protected internal override void Draw(DrawList list)
    {
        Matrix3x2 place = Node.World;
        Span<Vertex> drawn = list.AddTriangles(Texture, _vertices.Count, CollectionsMarshal.AsSpan(_triangles));
        for (int i = 0; i < drawn.Length; i++) drawn[i] = _vertices[i] with { Position = Vector2.Transform(_vertices[i].Position, place) };
    }
}
