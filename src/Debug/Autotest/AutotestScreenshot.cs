namespace Tillory.Autotest;

/// <summary>Makes a picture of the window small enough to be sent by the hundred.</summary>
internal static class AutotestScreenshot
{
    private const int MaxWidth = 1024, JpegQuality = 70, Channels = 4;

    /// <summary>As text that stands for a picture wherever addresses do. Can be called on any thread.</summary>
    public static string ToDataUrl(Pixels picture) => "data:image/jpeg;base64," + Convert.ToBase64String(Shrink(picture).ToJpeg(JpegQuality));

    public static Pixels Shrink(Pixels picture)
    {
        if (picture.Width <= MaxWidth) return picture;
        int height = Math.Max(1, MaxWidth * picture.Height / picture.Width);
        byte[] bytes = new byte[MaxWidth * height * Channels];
        for (int y = 0; y < height; y++)
            for (int x = 0; x < MaxWidth; x++)
                Mix(picture, (float)x / MaxWidth * picture.Width, (float)y / height * picture.Height, bytes.AsSpan((y * MaxWidth + x) * Channels, Channels));
        return new Pixels(MaxWidth, height, bytes);
    }

    /// <summary>The colour between four pixels.</summary>
    private static void Mix(Pixels picture, float x, float y, Span<byte> colour)
    {
        int left = (int)x, top = (int)y, right = Math.Min(left + 1, picture.Width - 1), bottom = Math.Min(top + 1, picture.Height - 1);
        float toRight = x - left, toBottom = y - top;
        for (int channel = 0; channel < colour.Length; channel++)
        {
            float upper = float.Lerp(At(left, top), At(right, top), toRight), lower = float.Lerp(At(left, bottom), At(right, bottom), toRight);
            colour[channel] = (byte)MathF.Round(float.Lerp(upper, lower, toBottom));

            float At(int column, int row) => picture.Bytes[(row * picture.Width + column) * Channels + channel];
        }
    }
}
