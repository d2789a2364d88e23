using System.Numerics;
using System.Runtime.InteropServices;
using StbImageSharp;
using StbImageWriteSharp;

namespace Tillory.Engine;

/// <summary>A picture in memory: rows from top to bottom, four bytes R, G, B, A each, the alpha not multiplied in.</summary>
public sealed record Pixels(int Width, int Height, byte[] Bytes)
{
    // Nothing the game shows is larger; whoever sends more only wants its memory.
    private const int LargestSide = 4096;

    /// <summary>A photo that comes into view step by step has about ten. Each takes ten bytes, and as long as a whole photo.</summary>
    private const int MostScans = 50;

    /// <summary>All pixels have the same colour.</summary>
    public bool IsPlain => !MemoryMarshal.Cast<byte, int>(Bytes).ContainsAnyExcept(BitConverter.ToInt32(Bytes));

    /// <summary>The part of an atlas page that shows a sprite. Null when the page cannot be read.</summary>
    public static Pixels? Of(Sprite sprite)
    {
        Texture page = sprite.Texture;
        using PixelLevels? levels = page.ReadPixels();
        if (levels == null) return null;
        int left = (int)MathF.Round(sprite.Uv.X * page.Width), top = (int)MathF.Round(sprite.Uv.Y * page.Height);
        int width = (int)MathF.Round(sprite.Uv.Width * page.Width), height = (int)MathF.Round(sprite.Uv.Height * page.Height);
        byte[] cut = new byte[width * height * 4];
        for (int y = 0; y < height; y++) levels[0].Slice(((top + y) * page.Width + left) * 4, width * 4).CopyTo(cut.AsSpan(y * width * 4));
        for (int i = 0; i < cut.Length; i += 4)
            for (int part = i; part < i + 3 && cut[i + 3] > 0; part++) cut[part] = (byte)Math.Min(255, cut[part] * 255 / cut[i + 3]);
        return new Pixels(width, height, cut);
    }

    /// <summary>Reads a PNG or JPEG file, whatever its name says. Null when it is neither, or damaged.</summary>
    public static Pixels? Decode(byte[] file) => ReadSize(file) is not { } size ? null : TryRead(file, stream =>
    {
        if (file[0] == 0x89 ? !PngFile.HasRoomFor(file, size) : HasTooManyScans(file)) return null;
        ImageResult image = ImageResult.FromStream(stream, StbImageSharp.ColorComponents.RedGreenBlueAlpha);
        return new Pixels(image.Width, image.Height, image.Data);
    });

    /// <summary>What such a file says of its size, without looking at the rest. Null when no picture of the game can be like that.</summary>
    public static Vector2? ReadSize(byte[] file) => TryRead(file, static stream =>
        ImageInfo.FromStream(stream) is { Width: <= LargestSide, Height: <= LargestSide } size ? new Vector2(size.Width, size.Height) : (Vector2?)null);

    /// <summary>Whether a JPEG file would keep the decoder busy for minutes.</summary>
    internal static bool HasTooManyScans(ReadOnlySpan<byte> file) => file.Count((ReadOnlySpan<byte>)[0xFF, 0xDA]) > MostScans;

    public byte[] ToPng()
    {
        var file = new MemoryStream();
        new ImageWriter().WritePng(Bytes, Width, Height, StbImageWriteSharp.ColorComponents.RedGreenBlueAlpha, file);
        return file.ToArray();
    }

    /// <param name="quality">From 1 to 100.</param>
    public byte[] ToJpeg(int quality)
    {
        var file = new MemoryStream();
        new ImageWriter().WriteJpg(Bytes, Width, Height, StbImageWriteSharp.ColorComponents.RedGreenBlueAlpha, file, quality);
        return file.ToArray();
    }

    /// <summary>
    /// A sprite over a whole picture, one unit a pixel, with its pivot in the lower left corner. Its pixels are read beside the frame. Null when
    /// the file is no picture.
    /// </summary>
    public static Sprite? ToSprite(byte[] file)
    {
        if (ReadSize(file) is not { } size) return null;
        (int width, int height) = ((int)size.X, (int)size.Y);
        var texture = new Texture(width, height,
            () => new PixelLevels(width, height, (Decode(file) ?? throw new InvalidDataException("It is damaged.")).Premultiply()))
        {
            MayComeLate = true,
        };
        texture.Prepare();
        return new Sprite(texture, new Rect(0, 0, 1, 1)) { Size = size, Area = new Rect(0, 0, size.X, size.Y), Pivot = Vector2.Zero };
    }

    private static T? TryRead<T>(byte[] file, Func<Stream, T?> read)
    {
        if (file is not ([0x89, (byte)'P', (byte)'N', (byte)'G', ..] or [0xFF, 0xD8, ..])) return default;
        try
        {
            return read(new EndingStream(file, file.Length));
        }
        catch (Exception error) when (error is not OutOfMemoryException)
        {
            return default;
        }
    }

    /// <summary>In place: nobody else has seen these pixels.</summary>
    private byte[] Premultiply()
    {
        for (int i = 0; i < Bytes.Length; i += 4)
            for (int part = i; part < i + 3; part++) Bytes[part] = (byte)((Bytes[part] * Bytes[i + 3] + 127) / 255);
        return Bytes;
    }
}
