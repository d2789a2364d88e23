using System.Text;

namespace Tillory.Engine.Tests.Films;

/// <summary>
/// Writes film files. Picture and sound tell their number: the picture, unless it is another one, in black and white squares, the sound by how far it
/// lies from silence.
/// </summary>
internal sealed record TestFilm
{
    public const int Side = 32, SoundRate = 8000;

    private const int Levels = 64, Level = 200;

    public int Pictures { get; init; } = 10;
    public uint Rate { get; init; } = 10;
    public string Coding { get; init; } = "MJPG";
    public int Width { get; init; } = Side;
    public int Height { get; init; } = Side;
    public short SoundBits { get; init; } = 16;

    /// <summary>The file of each picture.</summary>
    public Func<int, byte[]> Picture { get; init; } = Draw;

    /// <summary>Which picture this is.</summary>
    public static int NumberOf(ReadOnlySpan<byte> pixels)
    {
        int number = 0;
        for (int bit = 0; bit < 16; bit++)
            if (pixels[((bit / 4 * 8 + 4) * Side + bit % 4 * 8 + 4) * 4] > 128) number |= 1 << bit;
        return number;
    }

    /// <summary>How many pictures further the film is than the sound, both being less than 3 seconds apart.</summary>
    /// <param name="sample">as it is heard</param>
    /// <param name="first">as the first picture sounded</param>
    public static int Lead(int number, float sample, float first)
    {
        int lead = (number - (int)MathF.Round(sample / first - 1)) % Levels;
        return lead > Levels / 2 ? lead - Levels : lead < -Levels / 2 ? lead + Levels : lead;
    }

    public byte[] Write()
    {
        byte[] stream = List("strl", Chunk("strh", "vids"u8, Numbers(0, 0, 0, 0, 1, Rate, 0, (uint)Pictures)),
            Chunk("strf", Numbers(40, (uint)Width, (uint)Height, 1 | 24 << 16), Encoding.ASCII.GetBytes(Coding), Numbers(0, 0, 0, 0, 0)));
        byte[] sound = List("strl", Chunk("strh", "auds"u8, Numbers(0, 0, 0, 0, 1, SoundRate, 0, 0)),
            Chunk("strf", Numbers(1 | 1 << 16, SoundRate, SoundRate * 2, (uint)(2 | SoundBits << 16))));
        IEnumerable<byte[]> contents = Enumerable.Range(0, Pictures)
            .SelectMany(number => new[] { Chunk("00dc", Picture(number)), Chunk("01wb", Sound(number)) });
        return Chunk("RIFF", "AVI "u8, List("hdrl", Chunk("avih", new byte[56]), stream, sound), List("movi", [.. contents]));
    }

    public static byte[] Draw(int number)
    {
        byte[] pixels = new byte[Side * Side * 4];
        for (int i = 0; i < pixels.Length; i++)
            if (i % 4 == 3 || (number >> i / 4 / Side / 8 * 4 + i / 4 % Side / 8 & 1) != 0) pixels[i] = 255;
        return new Pixels(Side, Side, pixels).ToJpeg(80);
    }

    /// <summary>Bids the decoder to go through a photo that many times. Each takes ten bytes or so.</summary>
    public static byte[] Repeat(byte[] photo, int times)
    {
        int scan = photo.AsSpan().IndexOf((ReadOnlySpan<byte>)[0xFF, 0xDA]), length = 2 + (photo[scan + 2] << 8 | photo[scan + 3]);
        return [.. photo[..scan], .. Enumerable.Repeat(photo[scan..(scan + length)], times - 1).SelectMany(static head => head), .. photo[scan..]];
    }

    private byte[] Sound(int number)
    {
        short[] samples = new short[SoundRate / Rate];
        Array.Fill(samples, (short)((number % Levels + 1) * Level));
        return [.. samples.SelectMany(BitConverter.GetBytes)];
    }

    private static byte[] List(string name, params byte[][] parts) => Chunk("LIST", Encoding.ASCII.GetBytes(name), [.. parts.SelectMany(static part => part)]);

    private static byte[] Chunk(string name, ReadOnlySpan<byte> first, params byte[][] rest)
    {
        byte[] contents = [.. first, .. rest.SelectMany(static part => part)];
        return [.. Encoding.ASCII.GetBytes(name), .. BitConverter.GetBytes(contents.Length), .. contents, .. new byte[contents.Length % 2]];
    }

    private static byte[] Numbers(params uint[] numbers) => [.. numbers.SelectMany(BitConverter.GetBytes)];
}
