using System.Runtime.InteropServices;
using Microsoft.Xna.Framework.Graphics;

namespace Tillory.Engine.Desktop;

/// <summary>
/// Remembers the ground of the last frame, and keeps a picture of it. While nothing of it changes and the camera stands still, to copy that picture is
/// much less work than to fill hundreds of tiles.
/// </summary>
internal sealed class GroundPicture(GraphicsDevice device) : IDisposable
{
    private readonly SpriteBatch _copier = new(device);
    private readonly List<DrawBatch> _batches = [];
    private readonly List<Vertex> _corners = [];
    private DrawPass _pass;
    private int _textureChanges;
    private Texture? _picture;

    /// <summary>The picture shows the ground that was seen last.</summary>
    public bool IsDrawn { get; private set; }

    /// <summary>Whether the list has the same ground as the one before.</summary>
    public bool Knows(DrawList list, int textureChanges)
    {
        if (list.Ground.IsEmpty)
        {
            _batches.Clear();   // or the town's pictures would stay in memory during levels
            return false;
        }
        if (IsSame(list, textureChanges)) return true;
        _pass = list.Passes[0];
        _textureChanges = textureChanges;
        _batches.Clear();
        _batches.AddRange(list.Ground);
        _corners.Clear();
        foreach (int corner in CornersOf(list)) _corners.Add(list.Vertices[corner]);
        return IsDrawn = false;
    }

    /// <summary>Gives the picture to whoever draws the ground now. It is as large as the window.</summary>
    public Texture Begin()
    {
        IsDrawn = true;
        PresentationParameters window = device.PresentationParameters;
        if (_picture?.Width == window.BackBufferWidth && _picture.Height == window.BackBufferHeight) return _picture;
        _picture?.Handle?.Dispose();
        return _picture = new Texture(window.BackBufferWidth, window.BackBufferHeight);
    }

    /// <summary>Fills the viewport with the ground.</summary>
    public void Show()
    {
        if (_picture?.Handle is not Texture2D picture) return;
        _copier.Begin(SpriteSortMode.Immediate, BlendState.Opaque, SamplerState.PointClamp, DepthStencilState.None, RasterizerState.CullNone);
        _copier.Draw(picture, Microsoft.Xna.Framework.Vector2.Zero, device.Viewport.Bounds, Microsoft.Xna.Framework.Color.White);
        _copier.End();
    }

    public void Dispose()
    {
        _picture?.Handle?.Dispose();
        _copier.Dispose();
    }

    private bool IsSame(DrawList list, int textureChanges)
    {
        if (_pass != list.Passes[0] || _textureChanges != textureChanges || !list.Ground.SequenceEqual(CollectionsMarshal.AsSpan(_batches))) return false;
        ReadOnlySpan<int> corners = CornersOf(list);
        ReadOnlySpan<Vertex> vertices = list.Vertices, last = CollectionsMarshal.AsSpan(_corners);
        for (int i = 0; i < corners.Length; i++)
            if (last[i] != vertices[corners[i]]) return false;
        return true;
    }

    private static ReadOnlySpan<int> CornersOf(DrawList list) => list.Indices[..(list.Ground[^1].FirstIndex + list.Ground[^1].IndexCount)];
}
