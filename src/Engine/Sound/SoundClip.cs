namespace Tillory.Engine;

/// <summary>A sound or a piece of music. Its samples are fetched when the host first plays it, and not kept here.</summary>
/// <param name="packed">reads the stored form, see <see cref="PackedSound"/>; may be called from any thread</param>
public sealed class SoundClip(SoundShape shape, Func<byte[]> packed) : Asset
{
    private readonly short[]? _samples;

    /// <summary>A sound that is in memory already, see <see cref="SoundReader"/>.</summary>
    public SoundClip(SoundShape shape, short[] samples) : this(shape, static () => []) => _samples = samples;

    public SoundShape Shape { get; } = shape;

    /// <summary>In seconds.</summary>
    public float Length => (float)Shape.Samples / Shape.Rate;

    /// <summary>The moment, in seconds, with which a loop goes on after its end.</summary>
    public float LoopFrom => (float)Shape.LoopFrom / Shape.Rate;

    /// <summary>Takes a while: call it away from the frame.</summary>
    /// <param name="whole">False for music, of which a moment is enough in memory.</param>
    public SoundReader Open(bool whole) =>
        whole || _samples != null ? new SoundReader(Shape, _samples ?? PackedSound.Unpack(packed())) : new SoundReader(packed());
}
