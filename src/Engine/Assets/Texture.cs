namespace Tillory.Engine;

/// <summary>
/// Pixels for the graphics device: rows from top to bottom, four bytes R, G, B, A each, alpha multiplied in.
/// They are fetched when the host first draws the texture, and not kept.
/// </summary>
/// <param name="pixels">Reads the picture and its mipmaps, largest first; none for a texture that is drawn into.</param>
/// <param name="halfSize">Reads the same without the largest, which takes a quarter of the time.</param>
public sealed class Texture(int width, int height, Func<PixelLevels>? pixels = null, Func<PixelLevels>? halfSize = null) : Asset
{
    /// <summary>What was drawn within so many frames is still needed.</summary>
    private const int Recent = 5;

    private PixelFetch? _pixels = pixels == null ? null : new PixelFetch(pixels);
    private PixelFetch? _halfSize = halfSize == null ? null : new PixelFetch(halfSize);
    private byte[]? _next;

    public int Width { get; } = width;
    public int Height { get; } = height;

    /// <summary>Nothing is drawn of it until its pixels are there. For all others the frame waits.</summary>
    public bool MayComeLate { get; init; }

    /// <summary>What the host keeps for this texture.</summary>
    public IDisposable? Handle { get; set; }

    /// <summary>For the host: from which frame to which something of it was drawn so large that half its size is not enough.</summary>
    public (int First, int Last) LargeFrames { get; set; }

    /// <summary>Half its size is enough so far, see <see cref="PrepareAll"/>.</summary>
    public bool ComesInHalfSize => _halfSize != null && _pixels is { HasBegun: false };

    /// <summary>All its pixels have been fetched.</summary>
    public bool IsReady => _pixels is { IsReady: true };

    private PixelFetch? First => ComesInHalfSize ? _halfSize : _pixels;

    /// <summary>What will be drawn first has been fetched, is already drawn, or cannot be read.</summary>
    public bool IsPrepared => Handle != null || First is not { IsOver: false };

    /// <summary>Starts to fetch what will be drawn first in the background. Call it for all textures that will be needed, before reading the first.</summary>
    public void Prepare()
    {
        if (Handle == null) First?.Begin();
    }

    /// <summary>Starts to fetch all its pixels in the background. Half its size is wanted no more.</summary>
    public void PrepareAll()
    {
        _pixels?.Begin();
        _halfSize?.Drop();
    }

    public PixelLevels? ReadPixels() => _pixels?.Take(this);

    public PixelLevels? ReadHalfSize() => _halfSize?.Take(this);

    /// <summary>Shows another picture from now on. Nobody may change its bytes before there is a next one; there may be more than the texture needs.</summary>
    public void Replace(byte[] pixels) => _next = pixels;

    /// <summary>For the host: what it has not shown yet, once.</summary>
    public byte[]? TakeNext()
    {
        byte[]? next = _next;
        _next = null;
        return next;
    }

    /// <summary>Takes no more memory of the host's until it is drawn again.</summary>
    public void PutAway()
    {
        Handle?.Dispose();
        Handle = null;
    }

    /// <summary>Puts it away if it lies there in its full size and that is no longer needed. When it is drawn again, half its size will do.</summary>
    public void PutAwayFullSize()
    {
        if (LargeFrames.Last == 0 || Time.Frame - LargeFrames.Last < Recent) return;
        PutAway();
        LargeFrames = default;
    }

    protected internal override void Release()
    {
        PutAway();
        _pixels = _halfSize = null;
        _next = null;
    }
}
