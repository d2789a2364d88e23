namespace Tillory.ContentBuilder;

/// <summary>What lies below assets/served, as a content server gives it out, beside the configs: pictures as one PNG file each, films as they are.</summary>
public static class ServedPictures
{
    private const string Folder = "served";

    public static void Write(string assetsFolder, string outputFolder, Problems problems)
    {
        string folder = Path.Combine(assetsFolder, Folder);
        if (!Directory.Exists(folder)) return;
        // Bundles may hold the same files in another size.
        var cache = new BuildCache(Path.Combine(outputFolder.TrimEnd('/', '\\') + ".cache", Folder));
        foreach (string file in BundlePart.FilesBelow(folder, ".svg"))
        {
            // A PNG file cannot tell how many pixels make a unit: the game takes each for one.
            if (SvgPicture.Load(file, Path.GetFileNameWithoutExtension(file), problems) is not { } picture
                || PictureDrawer.Draw(picture with { Scale = 1 }, [], cache)[0].Image is not { } drawn)
            {
                continue;
            }
            File.WriteAllBytes(Path.ChangeExtension(PathFor(file), ".png"), new Pixels(drawn.Width, drawn.Height, Unmultiply(drawn.Pixels)).ToPng());
        }
        foreach (string film in BundlePart.FilesBelow(folder, ".avi")) File.Copy(film, PathFor(film), overwrite: true);

        string PathFor(string file)
        {
            string path = Path.Combine(outputFolder, "configs", Path.GetRelativePath(folder, file));
            Directory.CreateDirectory(Path.GetDirectoryName(path)!);
            return path;
        }
    }

    private static byte[] Unmultiply(byte[] pixels)
    {
        byte[] plain = [.. pixels];
        for (int i = 0; i < plain.Length; i += PixelImage.BytesPerPixel)
            for (int part = i; part < i + 3 && plain[i + 3] > 0; part++) plain[part] = (byte)Math.Min(255, plain[part] * 255 / plain[i + 3]);
        return plain;
    }
}
