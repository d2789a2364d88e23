using System.IO.Compression;
using System.Numerics;
using System.Runtime.InteropServices;

namespace Tillory.Engine;

/// <summary>
/// The form in which bundles hold a texture: width, height, number of levels, then these in one compressed stream, the smallest first.
/// Of white pictures, such as letters, there is only the alpha, and the number is negative.
/// </summary>
public static class PackedPixels
{
    /// <summary>How much of the packed bytes <see cref="ReadSize"/> needs.</summary>
    public const int StartLength = 12;

    private const int LargestSide = 8192;

    /// <summary>Times its alpha it is a white pixel: that is multiplied in.</summary>
    private const uint White = 0x01010101;

    /// <param name="levels">The picture and its mipmaps; each level is half as wide and high as the one before, rounded down but at least 1.</param>
    public static byte[] Pack(int width, int height, IReadOnlyList<byte[]> levels)
    {
        bool isWhite = levels.All(IsWhite);
        var packed = new MemoryStream();
        using (var writer = new BinaryWriter(packed, System.Text.Encoding.UTF8, true))
        {
            writer.Write(width);
            writer.Write(height);
            writer.Write(isWhite ? -levels.Count : levels.Count);
        }
        using (var stream = new DeflateStream(packed, CompressionLevel.Optimal))
            for (int i = levels.Count - 1; i >= 0; i--) stream.Write(isWhite ? AlphaOf(levels[i]) : levels[i]);
        return packed.ToArray();
    }

    public static (int Width, int Height) ReadSize(byte[] start)
    {
        if (start.Length < StartLength) throw new InvalidDataException("The texture is cut off.");
        (int width, int height) = (BitConverter.ToInt32(start), BitConverter.ToInt32(start, 4));
        if (width is < 1 or > LargestSide || height is < 1 or > LargestSide) throw new InvalidDataException($"No texture is {width} x {height}.");
        return (width, height);
    }

    /// <param name="first">The largest level that is wanted; without the very first, three quarters of the work are saved.</param>
    public static PixelLevels Unpack(Stream packed, int first = 0)
    {
        byte[] start = new byte[StartLength];
        packed.ReadExactly(start);
        (int width, int height) = ReadSize(start);
        int number = BitConverter.ToInt32(start, 8), count = number < 0 ? -number : number;
        if (count <= first || count > 1 + BitOperations.Log2((uint)Math.Max(width, height)))
            throw new InvalidDataException($"A texture of {width} x {height} has no {count} levels.");
        var levels = new PixelLevels(width >> first, height >> first, count - first);
        using var stream = new DeflateStream(packed, CompressionMode.Decompress);
        for (int i = levels.Count - 1; i >= 0; i--)
            if (number < 0) ReadWhite(stream, levels[i]);
            else stream.ReadExactly(levels[i]);
        return levels;
    }

    private static void ReadWhite(DeflateStream stream, Span<byte> level)
    {
        // The alpha lies at the end until all pixels before it are written.
        Span<byte> alpha = level[^(level.Length / 4)..];
        stream.ReadExactly(alpha);
        Span<uint> pixels = MemoryMarshal.Cast<byte, uint>(level);
        for (int i = 0; i < pixels.Length; i++) pixels[i] = alpha[i] * White;
    }

    private static bool IsWhite(byte[] level)
    {
        foreach (uint pixel in MemoryMarshal.Cast<byte, uint>(level))
            if (pixel != (pixel & 255) * White) return false;
        return true;
    }

    private static byte[] AlphaOf(byte[] level)
    {
        byte[] alpha = new byte[level.Length / 4];
        for (int i = 0; i < alpha.Length; i++) alpha[i] = level[i * 4];
        return alpha;
    }
}
