namespace Tillory.Engine;

/// <summary>One playing of a clip, as the sound device sees it.</summary>
public sealed class Voice
{
    private float _ownVolume, _fade, _fadeSpeed;

    public SoundClip Clip { get; private set; } = null!;
    public bool IsLooped { get; private set; }
    public bool IsPaused { get; private set; }

    /// <summary>From 0 to 1, with everything that makes it softer.</summary>
    public float Volume { get; private set; }

    /// <summary>From 0.5 to 2, which is twice as fast and an octave higher.</summary>
    public float Pitch { get; private set; }

    /// <summary>The second of the clip that is heard now.</summary>
    public float Position { get; private set; }

    /// <summary>What the device keeps for this voice.</summary>
    public object? Handle { get; set; }

    internal SoundSource Source { get; private set; } = null!;

    /// <summary>The source's one clip, not a sound played on top of it.</summary>
    internal bool IsMain { get; private set; }

    /// <summary>Its source has let it go, it only fades away.</summary>
    internal bool IsLeaving { get; private set; }

    internal bool IsGone => IsLeaving && _fade <= 0 || !Clip.IsAlive();
    internal bool IsAtEnd => !IsLooped && Position >= Clip.Length;

    internal void Begin(SoundSource source, SoundClip clip, bool isMain, bool loop, float volume, float fadeIn)
    {
        Source = source;
        Clip = clip;
        IsMain = isMain;
        IsLooped = loop;
        IsLeaving = false;
        _ownVolume = volume;
        (_fade, _fadeSpeed) = fadeIn > 0 ? (0, 1 / fadeIn) : (1, 0);
        Position = 0;
        Adjust();
    }

    internal void Leave(float fadeOut)
    {
        if (IsLeaving) return;
        IsLeaving = true;
        if (fadeOut > 0 && !IsPaused) _fadeSpeed = -1 / fadeOut;
        else _fade = 0;
    }

    /// <summary>Ready for another clip, and holding on to nothing.</summary>
    internal void Clear()
    {
        Source = null!;
        Clip = null!;
        Handle = null;
    }

    internal void Advance(float seconds)
    {
        if (IsPaused) return;
        Position += seconds * Pitch;
        if (IsLooped && Position >= Clip.Length) Position = Clip.LoopFrom + (Position - Clip.Length) % (Clip.Length - Clip.LoopFrom);
        _fade = Math.Clamp(_fade + _fadeSpeed * seconds, 0, 1);
    }

    /// <summary>Follows its source and the mixer. True when the device must know.</summary>
    internal bool Adjust()
    {
        (bool, float, float) before = (IsPaused, Volume, Pitch);
        IsPaused = Source.IsPaused && !IsLeaving || Audio.IsPaused && !Source.IgnoresPause;
        Volume = Audio.IsMuted ? 0 : Math.Clamp(_ownVolume * _fade * Source.Volume * Mixer.GainOf(Source.Group), 0, 1);
        Pitch = Source.Pitch;
        return before != (IsPaused, Volume, Pitch);
    }
}
