namespace Tillory.Engine;

/// <summary>Where a channel of a sound is heading, see <see cref="PackedSound"/>.</summary>
internal struct SoundCourse
{
    private int _last, _before;

    // Most sounds bend slowly; a little less than straight on is right more often than any other guess.
    private readonly int Next => 123 * _last - 60 * _before >> 6;

    public readonly int Surprise(int sample) => sample - Next;

    public readonly int Code(int sample, int step) => (int)Math.Clamp(MathF.Round((float)Surprise(sample) / step), -8, 7);

    public short Add(int surprise)
    {
        int sample = Math.Clamp(Next + surprise, short.MinValue, short.MaxValue);
        _before = _last;
        _last = sample;
        return (short)sample;
    }
}
