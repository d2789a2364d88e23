namespace Tillory.Engine;

/// <summary>The samples of a clip, 16 bits each, the channels taking turns. Short sounds lie in memory whole; music is unpacked as it is heard.</summary>
public sealed class SoundReader
{
    /// <summary>How many samples lie between two places where unpacking can begin. Nobody reads more at once.</summary>
    private const int Stretch = 128 * PackedSound.Together;

    private readonly SoundShape _shape;
    private readonly short[] _samples;
    private readonly byte[] _packed = [];
    private readonly SoundCourse[][] _courses = [];
    private int _first, _end;

    /// <summary>Has all in memory.</summary>
    public SoundReader(SoundShape shape, short[] samples)
    {
        (_shape, _samples, _end) = (shape, samples, shape.Samples);
        LoopStart = Read(shape.LoopFrom, 1).ToArray();
    }

    /// <summary>Has only a moment of it in memory. Looks once through the whole clip, which takes a while.</summary>
    public SoundReader(byte[] packed)
    {
        (_shape, _packed) = (PackedSound.ReadWhole(packed), packed);
        _samples = new short[2 * Stretch * _shape.Channels];
        _courses = new SoundCourse[_shape.Samples / Stretch + 1][];
        var course = new SoundCourse[_shape.Channels];
        for (int i = 0; i < _courses.Length; i++)
        {
            _courses[i] = [.. course];
            PackedSound.Unpack(packed, i * Stretch, Stretch, course, _samples);
        }
        LoopStart = Read(_shape.LoopFrom, 1).ToArray();
    }

    /// <summary>What follows the last sample of a loop.</summary>
    public short[] LoopStart { get; }

    /// <param name="place">The first sample that is wanted.</param>
    /// <returns>Fewer than <paramref name="count"/> at the clip's end.</returns>
    public ReadOnlySpan<short> Read(int place, int count)
    {
        count = Math.Clamp(_shape.Samples - place, 0, count);
        if (place < _first || place + count > _end) Unpack(place / Stretch);
        return _samples.AsSpan((place - _first) * _shape.Channels, count * _shape.Channels);
    }

    private void Unpack(int stretch)
    {
        _first = stretch * Stretch;
        SoundCourse[] course = _courses[stretch];
        Span<SoundCourse> now = stackalloc SoundCourse[course.Length];
        course.CopyTo(now);
        _end = _first + PackedSound.Unpack(_packed, _first, 2 * Stretch, now, _samples);
    }
}
