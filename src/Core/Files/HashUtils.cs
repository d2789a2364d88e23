namespace QN.Utils;

/// <summary>The checksum that proves a saved configuration file unchanged.</summary>
public static class HashUtils
{
    private static readonly uint[] Table = [.. Enumerable.Range(0, 256).Select(octet => Shift((uint)octet))];

    /// <summary>
    /// CRC-32 of the text's 16-bit units from the last to the first, high byte first. Saved files carry the sums of exactly this order,
    /// so a plain CRC-32 of the bytes would reject them all.
    /// </summary>
    public static uint Crc32String(string text)
    {
        uint crc = uint.MaxValue;
        for (int i = text.Length - 1; i >= 0; i--)
        {
            crc = Updc32((byte)(text[i] >> 8), crc);
            crc = Updc32((byte)text[i], crc);
        }
        return ~crc;
    }

    /// <summary>The register after one more byte.</summary>
    public static uint Updc32(byte octet, uint crc) => Table[(octet ^ crc) & 0xFF] ^ (crc >> 8);

    private static uint Shift(uint register)
    {
        for (int bit = 0; bit < 8; bit++) register = (register & 1) != 0 ? (register >> 1) ^ 0xEDB88320 : register >> 1;
        return register;
    }
}
