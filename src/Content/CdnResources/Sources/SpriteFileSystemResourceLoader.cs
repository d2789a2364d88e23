namespace QN.Utils.CdnResourcesDownloadSystem.ResourceSources.FileSystemResourceLoaders;

/// <summary>Makes a sprite of an image file, whatever its ending says. Nothing that small is meant to be shown: it is an error page's pixel.</summary>
internal sealed class SpriteFileSystemResourceLoader(LogCallback logCallback)
{
    private const int SmallestSide = 50;

    private readonly ClassLog _log = new(logCallback, nameof(SpriteFileSystemResourceLoader));

    public Sprite? LoadResource(string path)
    {
        try
        {
            if (Pixels.Decode(File.ReadAllBytes(path)) is not { } pixels) throw new InvalidDataException("It is no PNG or JPEG image, or damaged.");
            return IsSpriteValid(path, pixels) ? pixels.ToSprite() : null;
        }
        catch (Exception error)
        {
            _log.Error($"Failed to load sprite from '{path}': {error.Message}");
            return null;
        }
    }

    private bool IsSpriteValid(string path, Pixels pixels)
    {
        if (pixels is { Width: >= SmallestSide, Height: >= SmallestSide }) return true;
        _log.Error($"texture size is suspicious at '{path}': {pixels.Width}x{pixels.Height}");
        return false;
    }
}
