using System.IO.Compression;

namespace Tillory.Engine;

/// <summary>The form in which bundles hold a texture: width, height, then all levels in one compressed stream, the smallest first.</summary>
public static class PackedPixels
{
    private const int BytesPerPixel = 4;

    /// <summary>How much of the packed bytes <see cref="ReadSize"/> needs.</summary>
    public const int StartLength = 12;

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

    public static (int Width, int Height) ReadSize(byte[] start) => (BitConverter.ToInt32(start), BitConverter.ToInt32(start, 4));

    /// <param name="first">The largest level that is wanted; without the very first, three quarters of the work are saved.</param>
    public static byte[][] Unpack(byte[] packed, int first = 0)
    {
        (int width, int height) = ReadSize(packed);
        int count = BitConverter.ToInt32(packed, 8);
        byte[][] levels = new byte[Math.Max(0, count - first)][];
        using var stream = new DeflateStream(new MemoryStream(packed, StartLength, packed.Length - StartLength), CompressionMode.Decompress);
        for (int i = count - 1; i >= first; i--)
        {
            byte[] level = GC.AllocateUninitializedArray<byte>(Math.Max(1, width >> i) * Math.Max(1, height >> i) * BytesPerPixel);
            stream.ReadExactly(level);
            levels[i - first] = level;
        }
        return levels;
    }
}
