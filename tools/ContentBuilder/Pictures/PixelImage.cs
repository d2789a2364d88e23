using System.Drawing;
using System.Runtime.InteropServices;

namespace Tillory.ContentBuilder;

/// <summary>Rows from top to bottom, four bytes R, G, B, A for each pixel, alpha multiplied in.</summary>
public sealed record PixelImage(int Width, int Height, byte[] Pixels)
{
    public const int BytesPerPixel = 4;

    /// <summary>
    /// Copies a picture to a place and continues its outermost pixels around it, so that nothing else shines in when it is drawn smaller or turned.
    /// </summary>
    public void Draw(PixelImage picture, Point place, int rim)
    {
        ReadOnlySpan<int> from = MemoryMarshal.Cast<byte, int>(picture.Pixels);
        Span<int> to = MemoryMarshal.Cast<byte, int>(Pixels.AsSpan());
        for (int y = -rim; y < picture.Height + rim; y++)
        {
            ReadOnlySpan<int> source = from.Slice(Math.Clamp(y, 0, picture.Height - 1) * picture.Width, picture.Width);
            Span<int> row = to.Slice((place.Y + y) * Width + place.X - rim, picture.Width + 2 * rim);
            row[..rim].Fill(source[0]);
            source.CopyTo(row[rim..]);
            row[^rim..].Fill(source[^1]);
        }
    }

    /// <summary>The contents of a texture asset: the picture with all its mipmaps.</summary>
    public byte[] ToTexture()
    {
        var levels = new List<byte[]> { Pixels };
        for (PixelImage level = this; level.Width > 1 || level.Height > 1;)
        {
            level = level.Halved();
            levels.Add(level.Pixels);
        }
        return PackedPixels.Pack(Width, Height, levels);
    }

    private PixelImage Halved()
    {
        var half = new PixelImage(Math.Max(1, Width / 2), Math.Max(1, Height / 2), new byte[Math.Max(1, Width / 2) * Math.Max(1, Height / 2) * BytesPerPixel]);
        int right = Width > 1 ? BytesPerPixel : 0, below = Height > 1 ? Width * BytesPerPixel : 0;
        for (int y = 0, to = 0; y < half.Height; y++)
        {
            int from = 2 * y * Width * BytesPerPixel;
            for (int x = 0; x < half.Width; x++, from += 2 * BytesPerPixel)
                for (int part = 0; part < BytesPerPixel; part++, to++)
                    half.Pixels[to] = (byte)((Pixels[from + part] + Pixels[from + part + right]
                        + Pixels[from + part + below] + Pixels[from + part + below + right] + 2) / 4);
        }
        return half;
    }
}
