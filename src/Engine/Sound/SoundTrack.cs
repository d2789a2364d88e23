namespace Tillory.Engine;

/// <summary>The way through a clip's samples.</summary>
internal sealed class SoundTrack
{
    // A sound in the middle comes to both ears, and must not be louder for it than one that comes to one.
    private const float MiddleGain = .707f;

    /// <summary>Seconds by which a sound may be ahead of its voice or behind it: nobody sees it on somebody's lips.</summary>
    private const float Slack = .03f;

    private Task<SoundReader?> _samples = null!;
    private SoundShape _shape;
    private double _place;
    private float _speed, _volume, _wantedVolume, _lead;
    private bool _isLooped, _isPaused, _isLeaving;

    /// <summary>Whom it follows; nobody when it only has to come to an end.</summary>
    public Voice? Voice { get; private set; }

    /// <summary>False while the samples are still being read.</summary>
    public bool IsReady => _samples.IsCompleted;

    public void Begin(Voice voice, Task<SoundReader?> samples)
    {
        Voice = voice;
        _samples = samples;
        _shape = voice.Clip.Shape;
        _place = _lead = 0;
        _isLooped = voice.IsLooped;
        _isLeaving = false;
        Follow();
        _volume = _isPaused ? 0 : _wantedVolume;
    }

    public void Follow()
    {
        _speed = Voice!.Pitch * _shape.Rate / SoundMix.Rate;
        _wantedVolume = Voice.Volume;
        _isPaused = Voice.IsPaused;
    }

    /// <summary>Goes to where its voice is when it has been elsewhere for some frames, or far away.</summary>
    public void Align()
    {
        // The machine takes sound in pieces, so a single look may be off by one of them.
        _lead = float.Lerp(_lead, (float)_place / _shape.Rate - Voice!.Position, .1f);
        if (Math.Abs(_lead) < Slack) return;
        _place = Voice.Position * _shape.Rate;
        _lead = 0;
    }

    public void Leave()
    {
        Voice = null;
        _isLeaving = true;
    }

    /// <summary>Plays to its end, unless it has not even begun.</summary>
    public void RingOut()
    {
        Voice = null;
        _isLeaving = !IsReady;
    }

    /// <summary>Adds its part to a block. False, and free for another voice, when nothing more will come.</summary>
    public bool AddTo(Span<float> block)
    {
        if (GoOn(block)) return true;
        Voice = null;
        _samples = null!;
        return false;
    }

    private bool GoOn(Span<float> block)
    {
        bool isSilent = _isPaused || _isLeaving;
        if (!IsReady || isSilent && _volume == 0) return !_isLeaving;
        // A jump in the volume would crackle.
        float volume = _volume, change = ((isSilent ? 0 : _wantedVolume) - volume) * 2 / block.Length;
        if (_samples.Result is not { } reader || _shape.Samples == 0) return false;
        int channels = _shape.Channels, length = _shape.Samples;
        float gain = (channels == 1 ? MiddleGain : 1) / short.MaxValue;
        for (int i = 0; i < block.Length;)
        {
            if (_place >= length)
            {
                if (!_isLooped) return false;
                _place += _shape.LoopFrom - length;
            }
            int first = (int)_place, steps = Math.Min((block.Length - i) / 2, (int)Math.Ceiling((length - _place) / _speed));
            ReadOnlySpan<short> samples = reader.Read(first, (int)(steps * _speed) + 3), start = reader.LoopStart;
            for (int end = i + 2 * steps; i < end && _place < length; i += 2, volume += change, _place += _speed)
            {
                int whole = (int)_place, left = (whole - first) * channels;
                ReadOnlySpan<short> now = samples.Slice(left, channels);
                ReadOnlySpan<short> next = whole + 1 < length ? samples.Slice(left + channels, channels) : _isLooped ? start : now;
                float share = (float)(_place - whole), scale = volume * gain;
                block[i] += float.Lerp(now[0], next[0], share) * scale;
                block[i + 1] += float.Lerp(now[^1], next[^1], share) * scale;
            }
        }
        _volume = isSilent ? 0 : _wantedVolume;
        return !_isLeaving;
    }
}
