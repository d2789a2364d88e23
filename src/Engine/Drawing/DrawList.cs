using System.Numerics;
using System.Runtime.InteropServices;

namespace Tillory.Engine;

/// <summary>
/// A frame's triangles in drawing order, in world units, built without a graphics device. Neighbours with the same texture and clip join one batch.
/// </summary>
/// <param name="room">How many vertices it holds before it has to grow.</param>
public sealed class DrawList(int room = 4096)
{
    private readonly List<DrawBatch> _batches = [];
    private readonly List<DrawPass> _passes = [];
    private Vertex[] _vertices = new Vertex[room];
    private int[] _indices = new int[room * 3 / 2];
    private Texture? _texture;
    private Rect? _clip;
    private int _batchStart;
    private int _groundBatches;

    public ReadOnlySpan<Vertex> Vertices => _vertices.AsSpan(0, VertexCount);
    public ReadOnlySpan<int> Indices => _indices.AsSpan(0, IndexCount);
    public IReadOnlyList<DrawBatch> Batches => _batches;
    public IReadOnlyList<DrawPass> Passes => _passes;

    /// <summary>The part of the world that is being drawn.</summary>
    internal Rect View => _passes[^1].View;

    /// <summary>For hosts that hand over whole arrays: the first <see cref="VertexCount"/> are this frame's.</summary>
    public Vertex[] VertexBuffer => _vertices;

    public int[] IndexBuffer => _indices;

    public int VertexCount { get; private set; }
    public int IndexCount { get; private set; }

    /// <summary>The first batches, when they show only ground. It seldom changes, so a host may keep a picture of it.</summary>
    public ReadOnlySpan<DrawBatch> Ground => CollectionsMarshal.AsSpan(_batches)[.._groundBatches];

    /// <summary>Shows of what follows only what lies in this part of the world. Ends with the pass.</summary>
    public Rect? Clip
    {
        get => _clip;
        set
        {
            if (_clip == value) return;
            CloseBatch();
            _clip = value;
        }
    }

    public void Clear()
    {
        VertexCount = IndexCount = _groundBatches = _batchStart = 0;
        _batches.Clear();
        _passes.Clear();
        _texture = null;
        _clip = null;
    }

    public void BeginPass(DrawPass pass)
    {
        CloseBatch();
        _clip = null;
        _passes.Add(pass);
    }

    /// <summary>Room for four-cornered pictures: four vertices each, going around it. Without a texture they show their colours.</summary>
    public Span<Vertex> AddQuads(Texture? texture, int count)
    {
        int first = VertexCount;
        Span<Vertex> vertices = Reserve(texture, count * 4, count * 6);
        Span<int> indices = _indices.AsSpan(IndexCount - count * 6, count * 6);
        for (; indices.Length >= 6; indices = indices[6..], first += 4)
        {
            indices[5] = first + 3;
            indices[4] = first + 2;
            indices[3] = first;
            indices[2] = first + 2;
            indices[1] = first + 1;
            indices[0] = first;
        }
        return vertices;
    }

    /// <summary>An upright rectangle of one colour.</summary>
    public void AddRect(Rect rect, Color color)
    {
        uint bits = color.Premultiplied;
        Span<Vertex> corners = AddQuads(null, 1);
        corners[0] = new Vertex(new Vector2(rect.X, rect.Y), default, bits);
        corners[1] = new Vertex(new Vector2(rect.X, rect.Top), default, bits);
        corners[2] = new Vertex(new Vector2(rect.Right, rect.Top), default, bits);
        corners[3] = new Vertex(new Vector2(rect.Right, rect.Y), default, bits);
    }

    /// <summary>Room for any triangles; their indices count from the first vertex of this call.</summary>
    public Span<Vertex> AddTriangles(Texture? texture, int vertexCount, scoped ReadOnlySpan<int> indices)
    {
        int first = VertexCount;
        Span<Vertex> vertices = Reserve(texture, vertexCount, indices.Length);
        int index = IndexCount - indices.Length;
        foreach (int corner in indices) _indices[index++] = first + corner;
        return vertices;
    }

    /// <summary>Room for a shape without dents, whose corners go around it.</summary>
    public Span<Vertex> AddShape(Texture? texture, int corners)
    {
        int first = VertexCount;
        int triangles = corners - 2;
        Span<Vertex> vertices = Reserve(texture, corners, triangles * 3);
        Span<int> indices = _indices.AsSpan(IndexCount - triangles * 3);
        for (int i = 0; i < triangles; i++)
        {
            indices[i * 3] = first;
            indices[i * 3 + 1] = first + i + 1;
            indices[i * 3 + 2] = first + i + 2;
        }
        return vertices;
    }

    /// <summary>Adds all that another, finished list holds. Its passes don't count.</summary>
    public void Add(DrawList other)
    {
        int shift = VertexCount;
        if (other.VertexCount == 0) return;
        other.Vertices.CopyTo(Reserve(other._batches[0].Texture, other.VertexCount, 0));
        foreach (DrawBatch batch in other._batches)
        {
            Clip = batch.Clip;
            Reserve(batch.Texture, 0, batch.IndexCount);
            Span<int> indices = _indices.AsSpan(IndexCount - batch.IndexCount, batch.IndexCount);
            other.Indices.Slice(batch.FirstIndex, batch.IndexCount).CopyTo(indices);
            foreach (ref int index in indices) index += shift;
        }
        Clip = null;
    }

    /// <summary>Ends the frame: after this the batches are complete.</summary>
    public void Finish() => CloseBatch();

    /// <summary>What was added to this pass is ground.</summary>
    internal void EndGround()
    {
        CloseBatch();
        if (_passes is [{ Target: null }]) _groundBatches = _batches.Count;
    }

    private Span<Vertex> Reserve(Texture? texture, int vertices, int indices)
    {
        if (texture != _texture)
        {
            CloseBatch();
            _texture = texture;
        }
        int first = VertexCount;
        VertexCount += vertices;
        IndexCount += indices;
        if (VertexCount > _vertices.Length) Array.Resize(ref _vertices, Math.Max(VertexCount, _vertices.Length * 2));
        if (IndexCount > _indices.Length) Array.Resize(ref _indices, Math.Max(IndexCount, _indices.Length * 2));
        return _vertices.AsSpan(first, vertices);
    }

    private void CloseBatch()
    {
        if (IndexCount > _batchStart) _batches.Add(new DrawBatch(_texture, _batchStart, IndexCount - _batchStart, _passes.Count - 1, _clip));
        _batchStart = IndexCount;
    }
}
