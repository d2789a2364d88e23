namespace Tillory.Engine;

/// <summary>Plays one clip at a time, which can loop, stand still and go on, and any number of short sounds on top of it. A missing clip is silence.</summary>
public sealed class SoundSource : Component
{
    private (SoundClip? Clip, bool Loop, float Volume, float FadeIn)? _next;

    public SoundClip? Clip { get; set; }
    public bool Loop { get; set; }

    /// <summary>Plays the clip each time the object begins to work.</summary>
    public bool PlayOnStart { get; set; }

    public MixerGroup Group { get; set; }

    /// <summary>From 0 to 1.</summary>
    public float Volume { get; set; } = 1;

    /// <summary>From 0.5 to 2, which is twice as fast and an octave higher.</summary>
    public float Pitch { get; set; } = 1;

    /// <summary>Goes on while <see cref="Audio.IsPaused"/> holds the others.</summary>
    public bool IgnoresPause { get; set; }

    /// <summary>Between <see cref="Pause"/> and <see cref="Resume"/>.</summary>
    public bool IsPaused { get; private set; }

    /// <summary>From the start of a sound to its end, also while <see cref="Audio.IsPaused"/> holds it; not while the source itself is paused.</summary>
    public bool IsPlaying
    {
        get
        {
            if (IsPaused) return false;
            foreach (Voice voice in Audio.Voices)
                if (voice.Source == this && !voice.IsLeaving) return true;
            return false;
        }
    }

    /// <summary>The second of the clip that is heard now.</summary>
    public float Position => Main?.Position ?? 0;

    /// <summary>For films: lets the clip sound from where it is by the clock of the frames. Called in every frame.</summary>
    internal void Align()
    {
        if (Main is { IsPaused: false } voice) Audio.Device?.Align(voice);
    }

    private Voice? Main
    {
        get
        {
            foreach (Voice voice in Audio.Voices)
                if (voice.Source == this && voice is { IsMain: true, IsLeaving: false }) return voice;
            return null;
        }
    }

    /// <summary>Plays the clip from its beginning.</summary>
    /// <param name="fadeIn">seconds until it has its full volume</param>
    public void Play(float fadeIn = 0) => Begin(1, fadeIn);

    public void Play(SoundClip? clip, bool loop = false, float fadeIn = 0)
    {
        Clip = clip;
        Loop = loop;
        Play(fadeIn);
    }

    /// <summary>For sounds that follow each other: plays a clip when the one that is playing has ended.</summary>
    public void PlayAfterwards(SoundClip? clip, bool loop = false, float volume = 1, float fadeIn = 0)
    {
        _next = (clip, loop, volume, fadeIn);
        if (Main == null) GoOn();
    }

    /// <summary>For music: what plays already goes on undisturbed, anything else melts into the new clip.</summary>
    public void ChangeTo(SoundClip? clip, bool loop = true, float fade = 0)
    {
        if (IsPlaying && Clip == clip) return;
        Main?.Leave(fade);
        Play(clip, loop, fade);
    }

    /// <summary>A short sound on top of what plays.</summary>
    public void PlayOnce(SoundClip? clip, float volume = 1)
    {
        if (clip.IsAlive()) Audio.Start(this, clip, false, false, volume, 0);
    }

    /// <param name="fadeOut">seconds in which the sound dies away; the source is free at once</param>
    public void Stop(float fadeOut = 0)
    {
        _next = null;
        foreach (Voice voice in Audio.Voices)
            if (voice.Source == this) voice.Leave(fadeOut);
        IsPaused = false;
    }

    public void Pause() => IsPaused = true;

    public void Resume() => IsPaused = false;

    protected internal override void OnEnabled()
    {
        if (PlayOnStart) Play();
    }

    protected internal override void OnDisabled() => Stop();

    /// <summary>The clip has ended by itself.</summary>
    internal void GoOn()
    {
        if (_next is not { } next) return;
        (Clip, Loop) = (next.Clip, next.Loop);
        Begin(next.Volume, next.FadeIn);
    }

    private void Begin(float volume, float fadeIn)
    {
        Main?.Leave(0);
        _next = null;
        IsPaused = false;
        if (Clip.IsAlive()) Audio.Start(this, Clip, true, Loop, volume, fadeIn);
    }
}
