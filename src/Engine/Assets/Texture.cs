namespace Tillory.Engine;

/// <summary>
/// Pixels for the graphics device: rows from top to bottom, four bytes R, G, B, A each, alpha multiplied in.
/// The pixels are fetched when the host first draws the texture, and not kept.
/// </summary>
public sealed class Texture(int width, int height, Func<byte[][]>? pixels = null) : Asset
{
    private Func<byte[][]>? _pixels = pixels;

    public int Width { get; } = width;
    public int Height { get; } = height;

    /// <summary>What the host keeps for this texture.</summary>
    public IDisposable? Handle { get; set; }

    /// <summary>The picture and its mipmaps, largest first; none for a texture that is drawn into.</summary>
    public byte[][] ReadPixels() => _pixels?.Invoke() ?? [];

    protected internal override void Release()
    {
        Handle?.Dispose();
        Handle = null;
        _pixels = null;
    }
}
