using Microsoft.Xna.Framework.Graphics;

namespace Tillory.Engine.Desktop;

/// <summary>
/// Brings textures to the graphics device when they are first drawn. Large ones come in half their size and get sharp a moment later, one a
/// frame: so a new scene is there at once.
/// </summary>
internal sealed class TextureStore(GraphicsDevice device) : IDisposable
{
    private readonly Texture2D _white = Make(device, 1, 1, [[255, 255, 255, 255]]);
    private readonly List<Texture> _halfSized = [];

    /// <summary>Counts how often a texture was made or got other pixels.</summary>
    public int Changes { get; private set; }

    /// <summary>Lets all textures of the list that are new fetch their pixels side by side, and gives films their next picture.</summary>
    public void Prepare(DrawList list)
    {
        for (int i = 0; i < list.Batches.Count; i++)
        {
            if (list.Batches[i].Texture is not { } texture) continue;
            texture.Prepare();
            if (texture.TakeNext() is not { } next) continue;
            Of(texture)?.SetData(next, 0, texture.Width * texture.Height * 4);
            Changes++;
        }
        SharpenNext();
    }

    /// <summary>What the device draws with; null when the texture is gone.</summary>
    public Texture2D? Of(Texture? texture)
    {
        if (texture == null) return _white;
        if (texture.Handle is Texture2D known) return known;
        if (texture.IsDestroyed) return null;
        Texture2D made;
        if (texture.ComesInHalfSize)
        {
            made = Make(device, texture.Width / 2, texture.Height / 2, texture.ReadHalfSize());
            _halfSized.Add(texture);
        }
        else
        {
            made = Make(device, texture.Width, texture.Height, texture.ReadPixels());
        }
        texture.Handle = made;
        Changes++;
        return made;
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

    private void SharpenNext()
    {
        for (int i = 0; i < _halfSized.Count; i++)
        {
            Texture texture = _halfSized[i];
            texture.PrepareAll();
            if (!texture.IsDestroyed && !texture.IsReady) continue;
            _halfSized.RemoveAt(i);
            if (texture.IsDestroyed || texture.ReadPixels() is not { Length: > 0 } levels) return;
            texture.Handle?.Dispose();
            texture.Handle = Make(device, texture.Width, texture.Height, levels);
            Changes++;
            return;
        }
    }

    private static Texture2D Make(GraphicsDevice device, int width, int height, byte[][] levels)
    {
        var made = new Texture2D(device, width, height, levels.Length > 1, SurfaceFormat.Color);
        for (int i = 0; i < levels.Length; i++) made.SetData(i, null, levels[i], 0, levels[i].Length);
        return made;
    }
}
