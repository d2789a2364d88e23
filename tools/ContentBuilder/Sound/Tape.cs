using System.Runtime.InteropServices;

namespace Tillory.ContentBuilder.Sound;

/// <summary>Sound being put together. The tape grows as far as something is laid on it.</summary>
public sealed class Tape
{
    private readonly List<double> _samples = [];

    public Span<double> Samples => CollectionsMarshal.AsSpan(_samples);

    public void Lay(ReadOnlySpan<double> sound, double at = 0, double loudness = 1)
    {
        int start = Math.Max(0, (int)Math.Round(at * Recording.Rate));
        Reach(start + sound.Length);
        Span<double> place = Samples[start..];
        for (int i = 0; i < sound.Length; i++) place[i] += loudness * sound[i];
    }

    /// <summary>Makes the tape at least this many samples long.</summary>
    public void Reach(int length)
    {
        if (length > _samples.Count) _samples.AddRange(new double[length - _samples.Count]);
    }

    /// <summary>What is on the tape comes back after some seconds, softer by this share, then again and again.</summary>
    public void Echo(double seconds, double share)
    {
        share = Math.Clamp(share, 0.01, 0.9);   // or it would never end
        int late = Math.Max(1, (int)(seconds * Recording.Rate)), times = (int)Math.Ceiling(Math.Log(0.01) / Math.Log(share));
        Reach(_samples.Count + times * late);
        for (int i = late; i < _samples.Count; i++) _samples[i] += share * _samples[i - late];
    }

    /// <summary>Cuts the tape; what rang on past the end goes on from this earlier sample, as it will when the sound is repeated.</summary>
    public void Wrap(int end, int from)
    {
        for (int i = end; i < _samples.Count; i++) _samples[from + (i - end) % (end - from)] += _samples[i];
        Reach(end);
        _samples.RemoveRange(end, _samples.Count - end);
    }
}
