using System.IO.Compression;
using System.Numerics;

namespace Tillory.Engine;

/// <summary>The form in which bundles hold a texture: width, height, then all levels in one compressed stream, the smallest first.</summary>
public static class PackedPixels
{
    /// <summary>How much of the packed bytes <see cref="ReadSize"/> needs.</summary>
    public const int StartLength = 12;

    private const int LargestSide = 8192;

    /// <param name="levels">The picture and its mipmaps; each level is half as wide and high as the one before, rounded down but at least 1.</param>
    public static byte[] Pack(int width, int height, IReadOnlyList<byte[]> levels)
    {
        var packed = new MemoryStream();
        using (var writer = new BinaryWriter(packed, System.Text.Encoding.UTF8, true))
        {
            writer.Write(width);
            writer.Write(height);
            writer.Write(levels.Count);
        }
        using (var stream = new DeflateStream(packed, CompressionLevel.Optimal))
            for (int i = levels.Count - 1; i >= 0; i--) stream.Write(levels[i]);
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
        int count = BitConverter.ToInt32(start, 8);
        if (count <= first || count > 1 + BitOperations.Log2((uint)Math.Max(width, height)))
            throw new InvalidDataException($"A texture of {width} x {height} has no {count} levels.");
        var levels = new PixelLevels(width >> first, height >> first, count - first);
        using var stream = new DeflateStream(packed, CompressionMode.Decompress);
        for (int i = levels.Count - 1; i >= 0; i--) stream.ReadExactly(levels[i]);
        return levels;
    }
}
