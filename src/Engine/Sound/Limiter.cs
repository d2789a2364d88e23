namespace Tillory.Engine;

/// <summary>
/// Keeps loud moments below a ceiling. It gives out each block only when it knows the next one, and so has turned down before a loud one begins:
/// nothing crackles.
/// </summary>
internal sealed class Limiter
{
    /// <summary>Left and right taking turns; 3 ms.</summary>
    public const int BlockLength = 256;

    private const float Ceiling = .88f;   // a little below -1 dB

    /// <summary>How much louder it gets again with each block.</summary>
    private const float Recovery = .005f;

    private readonly float[] _waiting = new float[BlockLength];
    private float _gain = 1, _waitingGain = 1;

    /// <summary>Takes a block and puts the one before it in its place.</summary>
    public void Limit(Span<float> block)
    {
        float loudest = 0;
        foreach (float sample in block) loudest = Math.Max(loudest, Math.Abs(sample));
        float allowed = Math.Min(1, Ceiling / loudest);
        float from = _gain;
        _gain = Math.Min(from + Recovery, Math.Min(_waitingGain, allowed));
        _waitingGain = allowed;
        for (int i = 0; i < block.Length; i++)
        {
            (block[i], _waiting[i]) = (_waiting[i], block[i]);
            block[i] *= from + (_gain - from) * i / block.Length;
        }
    }
}
