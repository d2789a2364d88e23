using System.Buffers.Binary;
using System.IO.Compression;
using System.Numerics;

namespace Tillory.Engine;

/// <summary>
/// Looks at a PNG before the decoder does, which believes all that a file says of itself. Such a file is a mark and a row of pieces: the length of the
/// contents, four letters, the contents, and a checksum.
/// </summary>
internal static class PngFile
{
    private const int MarkLength = 8, Frame = 12;

    /// <summary>Whether all its pieces lie within it, and hold no more pixels than a picture of this size has.</summary>
    /// <exception cref="InvalidDataException">The pixels cannot be unpacked.</exception>
    public static bool HasRoomFor(byte[] file, Vector2 size)
    {
        var packed = new MemoryStream();
        for (ReadOnlySpan<byte> rest = file.AsSpan(MarkLength); rest.Length >= Frame && !rest[4..].StartsWith("IEND"u8);)
        {
            uint length = BinaryPrimitives.ReadUInt32BigEndian(rest);
            if (length > rest.Length - Frame) return false;
            if (rest[4..].StartsWith("IDAT"u8)) packed.Write(rest.Slice(8, (int)length));
            rest = rest[(Frame + (int)length)..];
        }
        packed.Position = 0;
        using var pixels = new ZLibStream(packed, CompressionMode.Decompress);
        // Eight bytes a pixel are the most, and a few for each row.
        return EndsWithin(8 * (long)(size.X + 1) * (long)(size.Y + 1), pixels);
    }

    private static bool EndsWithin(long length, Stream stream)
    {
        byte[] piece = new byte[81920];
        for (int count; length >= 0; length -= count)
            if ((count = stream.Read(piece)) == 0) return true;
        return false;
    }
}
