using System.Numerics;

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
            Sprite sprite = Pixels.ToSprite(File.ReadAllBytes(path)) ?? throw NoImage();
            return IsSpriteValid(path, sprite.Size) ? sprite : null;
        }
        catch (Exception error)
        {
            LogFailure(path, error);
            return null;
        }
    }

    /// <summary>Whether the image can be shown, down to its last pixel. Looks beside the frame.</summary>
    public async Task<bool> Check(string path)
    {
        try
        {
            Pixels pixels = await Frames.InBackground(() => Pixels.Decode(File.ReadAllBytes(path))) ?? throw NoImage();
            return IsSpriteValid(path, new Vector2(pixels.Width, pixels.Height));
        }
        catch (Exception error)
        {
            LogFailure(path, error);
            return false;
        }
    }

    private static InvalidDataException NoImage() => new("It is no PNG or JPEG image, or damaged.");

    private void LogFailure(string path, Exception error) => _log.Error($"Failed to load sprite from '{path}': {error.Message}", nameof(LoadResource));

    private bool IsSpriteValid(string path, Vector2 size)
    {
        if (size is { X: >= SmallestSide, Y: >= SmallestSide }) return true;
        _log.Error($"texture size is suspicious at '{path}': {size.X}x{size.Y}");
        return false;
    }
}
