using System.Numerics;
using Microsoft.Xna.Framework.Graphics;
using Rectangle = Microsoft.Xna.Framework.Rectangle;

namespace Tillory.Engine.Desktop;

/// <summary>
/// Brings textures to the graphics device when they are first drawn. Large ones come in half their size: so a new scene is there at once. They get
/// sharp, one a frame, only when something of them is drawn so large that it shows: in most windows that is seldom, and saves most of the memory.
/// </summary>
internal sealed class TextureStore(GraphicsDevice device) : IDisposable
{
    /// <summary>The longest that a window is larger than it will be. Frames.</summary>
    private const int Jump = 30;

    private static readonly byte[] Band = new byte[1 << 20];

    private readonly Texture2D _white = Make(device, new PixelLevels(1, 1, [255, 255, 255, 255]));

    private Scene? _scene;
    private int _sceneStart;

    /// <summary>Counts how often a texture was made or got other pixels.</summary>
    public int Changes { get; private set; }

    /// <summary>Lets all textures of the list that are new fetch their pixels side by side, and gives films their next picture.</summary>
    public void Prepare(DrawList list)
    {
        if (_scene != Scenes.Active) (_scene, _sceneStart) = (Scenes.Active, Time.Frame);
        for (int i = 0; i < list.Batches.Count; i++)
        {
            if (list.Batches[i].Texture is not { ComesInHalfSize: true } large) continue;
            if (large.LargeFrames.Last == Time.Frame || !IsBlurred(list, list.Batches[i])) continue;
            large.LargeFrames = (large.LargeFrames.Last < Time.Frame - 1 ? Time.Frame : large.LargeFrames.First, Time.Frame);
            if (IsWhole(large)) continue;
            // At once when a scene opens. Later it may be a window that jumps up, and is that large for a moment only.
            if (large.Handle == null || Time.Frame - _sceneStart < 3 || Time.Frame - large.LargeFrames.First > Jump) large.PrepareAll();
        }
        bool isOneSharper = false;
        for (int i = 0; i < list.Batches.Count; i++)
        {
            if (list.Batches[i].Texture is not { } texture) continue;
            texture.Prepare();
            if (!isOneSharper && texture is { Handle: { } soft, IsReady: true } && !IsWhole(texture))
            {
                isOneSharper = true;
                // A soft picture is better than none.
                if (texture.ReadPixels() is { } sharp)
                {
                    soft.Dispose();
                    Keep(texture, Make(device, sharp));
                }
            }
            if (texture.TakeNext() is not { } next) continue;
            Of(texture)?.SetData(next, 0, texture.Width * texture.Height * 4);
            Changes++;
        }
    }

    /// <summary>What the device draws with; null when the texture is gone, or still to come.</summary>
    public Texture2D? Of(Texture? texture)
    {
        if (texture == null) return _white;
        if (texture.Handle is Texture2D known) return known;
        if (texture.IsDestroyed || texture is { MayComeLate: true, IsPrepared: false }) return null;
        PixelLevels? levels = (texture.ComesInHalfSize ? null : texture.ReadPixels()) ?? texture.ReadHalfSize();
        return Keep(texture, levels != null ? Make(device, levels) : new Texture2D(device, texture.Width, texture.Height));
    }

    /// <summary>The same for a texture that a camera draws into.</summary>
    public RenderTarget2D TargetOf(Texture texture)
    {
        if (texture.Handle is RenderTarget2D known) return known;
        texture.Handle?.Dispose();
        var made = new RenderTarget2D(device, texture.Width, texture.Height, false, SurfaceFormat.Color,
            DepthFormat.None, 0, RenderTargetUsage.PreserveContents);
        texture.Handle = made;
        return made;
    }

    public void Dispose() => _white.Dispose();

    private Texture2D Keep(Texture texture, Texture2D made)
    {
        texture.Handle = made;
        Changes++;
        return made;
    }

    private static bool IsWhole(Texture texture) => texture.Handle is Texture2D known && known.Width == texture.Width;

    /// <summary>Whether the device would use the full size for any of these triangles: it does so below 1.41 of its pixels for one that is seen.</summary>
    private static bool IsBlurred(DrawList list, DrawBatch batch)
    {
        DrawPass pass = list.Passes[batch.Pass];
        Vector2 scale = pass.Viewport.Size / pass.View.Size, size = new(batch.Texture!.Width, batch.Texture.Height);
        ReadOnlySpan<Vertex> vertices = list.Vertices;
        ReadOnlySpan<int> corners = list.Indices.Slice(batch.FirstIndex, batch.IndexCount);
        for (; corners.Length >= 3; corners = corners[3..])
        {
            ref readonly Vertex a = ref vertices[corners[0]], b = ref vertices[corners[1]], c = ref vertices[corners[2]];
            Vector2 ab = (b.Position - a.Position) * scale, ac = (c.Position - a.Position) * scale;
            Vector2 uvB = (b.Uv - a.Uv) * size, uvC = (c.Uv - a.Uv) * size;
            float area = ab.X * ac.Y - ab.Y * ac.X;
            float right = (uvB * ac.Y - uvC * ab.Y).LengthSquared(), up = (uvC * ab.X - uvB * ac.X).LengthSquared();
            if (MathF.Max(right, up) < 2 * area * area) return true;
        }
        return false;
    }

    /// <summary>The window library wants arrays, so the pixels go through a small one.</summary>
    private static Texture2D Make(GraphicsDevice device, PixelLevels levels)
    {
        using (levels)
        {
            var made = new Texture2D(device, levels.Width, levels.Height, levels.Count > 1, SurfaceFormat.Color);
            for (int i = 0; i < levels.Count; i++)
            {
                int row = Math.Max(1, levels.Width >> i) * 4, rows = Band.Length / row;
                Span<byte> rest = levels[i];
                for (int y = 0; rest.Length > 0; y += rows)
                {
                    int count = Math.Min(rest.Length, rows * row);
                    rest[..count].CopyTo(Band);
                    made.SetData(i, new Rectangle(0, y, row / 4, count / row), Band, 0, count);
                    rest = rest[count..];
                }
            }
            return made;
        }
    }
}
