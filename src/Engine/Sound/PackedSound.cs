using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;

namespace Tillory.Engine;

/// <summary>
/// The stored form of a sound, a quarter as long as its samples. Four bits tell how far a sample lies from where the two before it were heading, in steps.
/// The size of a step suits the next few samples, so that soft moments are kept as cleanly as loud ones.
/// </summary>
public static class PackedSound
{
    internal const int Together = 32;   // samples with the same step
    private const int GroupLength = 1 + Together / 2;
    private const int Tries = 8;

    private static readonly int[] Steps = [.. Enumerable.Range(0, 64).Select(i => (int)Math.Round(Math.Pow(2, i / 4.0)))];

    public static int HeadLength => Unsafe.SizeOf<SoundShape>();

    public static SoundShape ReadHead(ReadOnlySpan<byte> packed) =>
        packed.Length >= HeadLength && MemoryMarshal.Read<SoundShape>(packed) is { IsPossible: true } shape
            ? shape : throw new InvalidDataException("The sound is damaged.");

    /// <param name="samples">16 bits each, the channels taking turns</param>
    public static byte[] Pack(SoundShape shape, ReadOnlySpan<short> samples)
    {
        byte[] packed = new byte[LengthOf(shape)];
        MemoryMarshal.Write(packed, in shape);
        Span<byte> rest = packed.AsSpan(HeadLength);
        Span<SoundCourse> courses = stackalloc SoundCourse[shape.Channels];
        Span<short> group = stackalloc short[Together];
        for (int from = 0; from < shape.Samples; from += Together)
            for (int channel = 0; channel < shape.Channels; channel++)
            {
                int count = Math.Min(Together, shape.Samples - from);
                for (int i = 0; i < count; i++) group[i] = samples[(from + i) * shape.Channels + channel];
                Pack(group[..count], ref courses[channel], rest[..GroupLength]);
                rest = rest[GroupLength..];
            }
        return packed;
    }

    /// <summary>The samples as <see cref="Pack(SoundShape, ReadOnlySpan{short})"/> got them, but for a trace of noise.</summary>
    public static short[] Unpack(ReadOnlySpan<byte> packed)
    {
        SoundShape shape = ReadWhole(packed);
        short[] samples = new short[shape.Samples * shape.Channels];
        Unpack(packed, 0, shape.Samples, stackalloc SoundCourse[shape.Channels], samples);
        return samples;
    }

    /// <summary>The head of a sound that is there to its end.</summary>
    internal static SoundShape ReadWhole(ReadOnlySpan<byte> packed) =>
        ReadHead(packed) is var shape && packed.Length >= LengthOf(shape) ? shape : throw new InvalidDataException("The sound is cut off.");

    /// <summary>A part that begins where a group does.</summary>
    /// <param name="courses">Where the channels are heading before it, and afterwards behind it.</param>
    /// <returns>How many samples there were.</returns>
    internal static int Unpack(ReadOnlySpan<byte> packed, int first, int count, Span<SoundCourse> courses, Span<short> samples)
    {
        SoundShape shape = ReadHead(packed);
        int channels = shape.Channels;
        count = Math.Clamp(shape.Samples - first, 0, count);
        ReadOnlySpan<byte> rest = packed[(HeadLength + first / Together * channels * GroupLength)..];
        for (int from = 0; from < count; from += Together)
            for (int channel = 0; channel < channels; channel++)
            {
                int step = Steps[rest[0]], together = Math.Min(Together, count - from);
                for (int i = 0; i < together; i++)
                {
                    int code = (rest[1 + i / 2] >> 4 * (i % 2) & 15) - 8;
                    samples[(from + i) * channels + channel] = courses[channel].Add(code * step);
                }
                rest = rest[GroupLength..];
            }
        return count;
    }

    private static long LengthOf(SoundShape shape) => HeadLength + ((long)shape.Samples + Together - 1) / Together * shape.Channels * GroupLength;

    private static void Pack(ReadOnlySpan<short> samples, ref SoundCourse course, Span<byte> packed)
    {
        byte best = 0;
        long least = long.MaxValue;
        int finest = FinestFor(samples, course);
        for (int step = finest; step < Math.Min(finest + Tries, Steps.Length); step++)
        {
            SoundCourse tried = course;
            long error = 0;
            for (int i = 0; i < samples.Length && error < least; i++)
            {
                int off = samples[i] - tried.Add(tried.Code(samples[i], Steps[step]) * Steps[step]);
                error += off * off;
            }
            if (error >= least) continue;
            best = (byte)step;
            least = error;
        }
        packed[0] = best;
        for (int i = 0; i < samples.Length; i++)
        {
            int code = course.Code(samples[i], Steps[best]);
            course.Add(code * Steps[best]);
            packed[1 + i / 2] |= (byte)(code + 8 << 4 * (i % 2));
        }
    }

    /// <summary>The first step size with which the group's greatest surprise is more than half reached: the best one is not far above.</summary>
    private static int FinestFor(ReadOnlySpan<short> samples, SoundCourse course)
    {
        int greatest = 0;
        foreach (short sample in samples)
        {
            int surprise = course.Surprise(sample);
            greatest = Math.Max(greatest, Math.Abs(surprise));
            course.Add(surprise);
        }
        return Array.FindIndex(Steps, step => 16 * step >= greatest);
    }
}
