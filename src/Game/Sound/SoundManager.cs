namespace Tillory.Common;

/// <summary>Plays the game's sounds: effects, sounds of the interface, music, and sounds that belong to something and last.</summary>
public sealed class SoundManager : ImmortalSingleton<SoundManager>
{
    private const string ButtonClick = "UI_ButtonClick";
    private const float MusicFade = .6f, SoftMusic = .6f, SoftMusicFade = 3;

    private SoundSource _effects = null!, _interface = null!, _music = null!;
    private AudioSourcePool _pool = null!;
    private SoundClip? _song;

    public bool IsMusicPlaying => _music.IsPlaying;

    public void Play(SoundClip? clip)
    {
        if (IsThere(clip)) _effects.PlayOnce(clip);
    }

    public void PlayUi(SoundClip? clip)
    {
        if (IsThere(clip)) _interface.PlayOnce(clip);
    }

    /// <summary>Music that plays already goes on. Other music dies away under the new one.</summary>
    public void PlayMusic(SoundClip? clip, bool loop)
    {
        if (!IsThere(clip) || _music.IsPlaying && _music.Clip == clip) return;
        StopMusic();
        _music.Play(clip, loop);
        if (loop) _song = clip;
    }

    /// <summary>Plays once in place of the music, which goes on softly afterwards.</summary>
    public void PlayJingle(SoundClip? clip)
    {
        SoundClip? song = _song;
        PlayMusic(clip, loop: false);
        if (song == null) return;
        _music.PlayAfterwards(song, loop: true, SoftMusic, SoftMusicFade);
        _song = song;
    }

    public void StopMusic()
    {
        _song = null;
        _music.Stop(MusicFade);
    }

    public void PauseMusic() => _music.Pause();

    public void UnPauseMusic() => _music.Resume();

    /// <param name="key">Whose sound it is; each has one at a time.</param>
    public void PlayInPool(SoundClip? clip, object key, bool loop, bool ignorePause = false)
    {
        if (IsThere(clip)) _pool.Play(key, clip, loop, ignorePause);
    }

    public void StopInPool(object key) => _pool.Stop(key);

    public void PauseInPool(object key) => _pool.Find(key)?.Pause();

    public void UnPauseInPool(object key) => _pool.Find(key)?.Resume();

    /// <summary>What is heard of a scene ends with it. Its music is its own affair.</summary>
    public void OnSceneLoad()
    {
        _effects.Stop();
        _pool.Clear();
    }

    protected override void OnCreated()
    {
        base.OnCreated();
        _effects = Node.Add(new SoundSource { Group = MixerGroup.Sound });
        _interface = Node.Add(new SoundSource { Group = MixerGroup.Sound, IgnoresPause = true });
        _music = Node.Add(new SoundSource { Group = MixerGroup.Music, IgnoresPause = true });
        _pool = new AudioSourcePool(Node);
        Button.AnyClicked += PlayClick;
    }

    protected override void OnDestroyed()
    {
        base.OnDestroyed();
        Button.AnyClicked -= PlayClick;
    }

    /// <summary>Buttons that give way under the finger click; large areas that only happen to take taps do not.</summary>
    private void PlayClick(Button button)
    {
        if (button.PressedScale != 1 && GameState.SafeInstance?.SoundController is { IsCommonSoundsReady: true } sounds) PlayUi(sounds.GetSound(ButtonClick));
    }

    private static bool IsThere([System.Diagnostics.CodeAnalysis.NotNullWhen(true)] SoundClip? clip,
        [System.Runtime.CompilerServices.CallerMemberName] string caller = "")
    {
        if (clip != null) return true;
        Log.TraceException(new ClipNullException($"SoundManager.{caller}: clip is null"));
        return false;
    }
}
