using System.Runtime.CompilerServices;

namespace Tillory.Engine;

/// <summary>
/// Adds up all that sounds. Whoever makes it audible reads it on a thread of his own, so that a frame that takes long makes no hole in the music.
/// </summary>
public sealed class SoundMix : ISoundDevice
{
    /// <summary>Samples a second, for each ear.</summary>
    public const int Rate = 44100;

    // Sounds are made so softly that many of them fit together. Most of the time there are few.
    private const float Gain = 1.6f;

    private const float Long = 20;   // seconds; music is never in memory as a whole

    private readonly Lock _lock = new();
    private readonly List<SoundTrack> _tracks = [];
    private readonly Stack<SoundTrack> _free = new();
    private readonly ConditionalWeakTable<SoundClip, Task<SoundReader?>> _samples = [];
    private readonly Limiter _limiter = new();
    private readonly float[] _block = new float[Limiter.BlockLength];
    private int _read = Limiter.BlockLength;

    /// <summary>Something should be heard whose samples are still being read.</summary>
    public bool IsLoading
    {
        get
        {
            lock (_lock) return _tracks.Exists(static track => !track.IsReady);
        }
    }

    public void Prepare(SoundClip clip)
    {
        if (clip.Length <= Long) SamplesOf(clip);
    }

    public void Start(Voice voice)
    {
        Task<SoundReader?> samples = SamplesOf(voice.Clip);
        lock (_lock)
        {
            if (!_free.TryPop(out SoundTrack? track)) track = new SoundTrack();
            track.Begin(voice, samples);
            _tracks.Add(track);
            voice.Handle = track;
        }
    }

    public void Change(Voice voice)
    {
        lock (_lock) TrackOf(voice)?.Follow();
    }

    public void Align(Voice voice)
    {
        lock (_lock) TrackOf(voice)?.Align();
    }

    public void Stop(Voice voice)
    {
        lock (_lock) TrackOf(voice)?.Leave();
    }

    public void End(Voice voice)
    {
        lock (_lock) TrackOf(voice)?.RingOut();
    }

    /// <summary>What comes next, left and right taking turns, from -1 to 1.</summary>
    public void Read(Span<float> samples)
    {
        lock (_lock)
        {
            while (samples.Length > 0)
            {
                if (_read == _block.Length) Mix();
                int count = Math.Min(samples.Length, _block.Length - _read);
                _block.AsSpan(_read, count).CopyTo(samples);
                _read += count;
                samples = samples[count..];
            }
        }
    }

    // By now its track may be somebody else's.
    private static SoundTrack? TrackOf(Voice voice) => voice.Handle is SoundTrack track && track.Voice == voice ? track : null;

    private void Mix()
    {
        _read = 0;
        Array.Clear(_block);
        for (int i = _tracks.Count - 1; i >= 0; i--)
        {
            if (_tracks[i].AddTo(_block)) continue;
            _free.Push(_tracks[i]);
            _tracks.RemoveAt(i);
        }
        foreach (ref float sample in _block.AsSpan()) sample *= Gain;
        _limiter.Limit(_block);
    }

    private Task<SoundReader?> SamplesOf(SoundClip clip) => clip.Length > Long ? Load(clip) : _samples.GetValue(clip, Load);

    private static Task<SoundReader?> Load(SoundClip clip) => Task.Run(SoundReader? () =>
    {
        try
        {
            return clip.Open(clip.Length <= Long);
        }
        catch (Exception error)
        {
            EngineConsole.WriteError($"The sound {clip.Address} cannot be played: {error.Message}");
            return null;
        }
    });
}
