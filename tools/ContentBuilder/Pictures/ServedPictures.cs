namespace Tillory.ContentBuilder;

/// <summary>Pictures below assets/served, as a content server gives them out: one PNG file each, beside the configs.</summary>
public static class ServedPictures
{
    private const string Folder = "served";

    public static void Write(string assetsFolder, string outputFolder, Problems problems)
    {
        string folder = Path.Combine(assetsFolder, Folder);
        if (!Directory.Exists(folder)) return;
        var cache = new BuildCache(outputFolder.TrimEnd('/', '\\') + ".cache");
        foreach (string file in BundlePart.FilesBelow(folder, ".svg"))
        {
            if (SvgPicture.Load(file, Path.GetFileNameWithoutExtension(file), problems) is not { } picture
                || PictureDrawer.Draw(picture, [], cache)[0].Image is not { } drawn)
            {
                continue;
            }
            string served = Path.ChangeExtension(Path.Combine(outputFolder, "configs", Path.GetRelativePath(folder, file)), ".png");
            Directory.CreateDirectory(Path.GetDirectoryName(served)!);
            File.WriteAllBytes(served, new Pixels(drawn.Width, drawn.Height, Unmultiply(drawn.Pixels)).ToPng());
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
