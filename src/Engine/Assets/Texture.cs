namespace Tillory.Engine;

/// <summary>
/// Pixels for the graphics device: rows from top to bottom, four bytes R, G, B, A each, alpha multiplied in.
/// The pixels are fetched when the host first draws the texture, and not kept.
/// </summary>
public sealed class Texture(int width, int height, Func<byte[][]>? pixels = null) : Asset
{
    private Func<byte[][]>? _pixels = pixels;
    private Task<byte[][]>? _preparing;

    public int Width { get; } = width;
    public int Height { get; } = height;

    /// <summary>What the host keeps for this texture.</summary>
    public IDisposable? Handle { get; set; }

    /// <summary>Starts to fetch the pixels in the background. Call it for all textures that will be needed, before reading the first.</summary>
    public void Prepare()
    {
        if (Handle == null && _pixels is { } pixels) _preparing ??= Task.Run(pixels);
    }

    /// <summary>The picture and its mipmaps, largest first; none for a texture that is drawn into, or when the pixels cannot be read.</summary>
    public byte[][] ReadPixels()
    {
        if (_pixels is { } pixels) _preparing ??= Task.Run(pixels);
        try
        {
            return _preparing?.GetAwaiter().GetResult() ?? [];
        }
        catch (Exception error) when (error is IOException or InvalidDataException or ObjectDisposedException)
        {
            Report.Error($"The pixels of {Address} cannot be read: {error.Message}");
            return [];
        }
        finally
        {
            _preparing = null;
        }
    }

    protected internal override void Release()
    {
        Handle?.Dispose();
        Handle = null;
        _pixels = null;
        _preparing = null;
    }
}
