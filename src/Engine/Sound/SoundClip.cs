namespace Tillory.Engine;

/// <summary>A sound or a piece of music. Its samples are fetched when the host first plays it, and not kept here.</summary>
/// <param name="packed">reads the stored form, see <see cref="PackedSound"/>; may be called from any thread</param>
public sealed class SoundClip(SoundShape shape, Func<byte[]> packed) : Asset
{
    private readonly short[]? _samples;

    /// <summary>A sound that is in memory already, see <see cref="ReadSamples"/>.</summary>
    public SoundClip(SoundShape shape, short[] samples) : this(shape, static () => []) => _samples = samples;

    public SoundShape Shape { get; } = shape;

    /// <summary>In seconds.</summary>
    public float Length => (float)Shape.Samples / Shape.Rate;

    /// <summary>The moment, in seconds, with which a loop goes on after its end.</summary>
    public float LoopFrom => (float)Shape.LoopFrom / Shape.Rate;

    /// <summary>16 bits each, the channels taking turns. Takes a while for music: call it away from the frame.</summary>
    public short[] ReadSamples() => _samples ?? PackedSound.Unpack(packed());
}
