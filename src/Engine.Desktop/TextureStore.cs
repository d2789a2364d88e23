using Microsoft.Xna.Framework.Graphics;

namespace Tillory.Engine.Desktop;

/// <summary>Brings textures to the graphics device when they are first drawn.</summary>
internal sealed class TextureStore(GraphicsDevice device) : IDisposable
{
    private readonly Texture2D _white = Fill(new Texture2D(device, 1, 1), [[255, 255, 255, 255]]);

    /// <summary>Lets all textures of the list that are new fetch their pixels side by side.</summary>
    public void Prepare(DrawList list)
    {
        for (int i = 0; i < list.Batches.Count; i++) list.Batches[i].Texture?.Prepare();
    }

    /// <summary>What the device draws with; null when the texture is gone.</summary>
    public Texture2D? Of(Texture? texture)
    {
        if (texture == null) return _white;
        if (texture.Handle is Texture2D known) return known;
        if (texture.IsDestroyed) return null;
        byte[][] levels = texture.ReadPixels();
        Texture2D made = Fill(new Texture2D(device, texture.Width, texture.Height, levels.Length > 1, SurfaceFormat.Color), levels);
        texture.Handle = made;
        return made;
    }

    /// <summary>The same for a texture that a camera draws into.</summary>
    public RenderTarget2D TargetOf(Texture texture)
    {
        if (texture.Handle is RenderTarget2D known) return known;
        texture.Handle?.Dispose();
        var made = new RenderTarget2D(device, texture.Width, texture.Height, false, SurfaceFormat.Color, DepthFormat.None, 0, RenderTargetUsage.PreserveContents);
        texture.Handle = made;
        return made;
    }

    public void Dispose() => _white.Dispose();

    private static Texture2D Fill(Texture2D texture, byte[][] levels)
    {
        for (int i = 0; i < levels.Length; i++) texture.SetData(i, null, levels[i], 0, levels[i].Length);
        return texture;
    }
}
