using System.Buffers.Binary;

namespace Quarnel.VentrixAdNetwork.Internal;

/// <summary>A picture of an ad, as its file came. It was whole when it came; its pixels are read beside the frame.</summary>
/// <param name="Url">Where it came from.</param>
internal sealed record Creative(string Url, byte[] File)
{
    private Sprite? _sprite;

    public Sprite? Sprite => _sprite ??= Pixels.ToSprite(File);

    /// <summary>Whether all of a picture has come. To read its pixels would take many times the memory, in the middle of a level.</summary>
    public static bool IsWhole(byte[] file) =>
        Pixels.ReadSize(file) != null && (file is [0x89, (byte)'P', ..] ? HasRightChecksums(file) : Pixels.Decode(file) != null);

    /// <summary>A PNG is a row of pieces: the length of the contents, four letters, the contents, and the checksum of letters and contents.</summary>
    private static bool HasRightChecksums(ReadOnlySpan<byte> file)
    {
        for (ReadOnlySpan<byte> rest = file[8..]; rest.Length >= 12;)
        {
            long length = BinaryPrimitives.ReadUInt32BigEndian(rest);
            if (length > rest.Length - 12) return false;
            ReadOnlySpan<byte> piece = rest.Slice(4, (int)length + 4);
            uint sum = uint.MaxValue;
            foreach (byte octet in piece) sum = HashUtils.Updc32(octet, sum);
            rest = rest[(piece.Length + 4)..];
            if (~sum != BinaryPrimitives.ReadUInt32BigEndian(rest)) return false;
            if (piece.StartsWith("IEND"u8)) return true;
            rest = rest[4..];
        }
        return false;
    }
}
