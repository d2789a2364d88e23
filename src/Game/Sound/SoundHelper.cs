namespace Tillory.Common;

/// <summary>Through this the game plays its sounds. Silent until the first scene has brought the <see cref="SoundManager"/>.</summary>
public static class SoundHelper
{
    private static SoundManager? Manager => SoundManager.Instance;

    public static bool IsMusicPlaying => Manager is { IsMusicPlaying: true };

    public static void PlaySound(SoundClip? clip) => Manager?.Play(clip);

    /// <summary>Sounds of windows and buttons, which go on while a level is paused.</summary>
    public static void PlayUi(SoundClip? clip) => Manager?.PlayUi(clip);

    public static void PlayMusic(SoundClip? clip, bool loop = true) => Manager?.PlayMusic(clip, loop);

    /// <inheritdoc cref="SoundManager.PlayJingle"/>
    public static void PlayJingle(SoundClip? clip) => Manager?.PlayJingle(clip);

    public static void StopMusic() => Manager?.StopMusic();

    public static void PauseMusic() => Manager?.PauseMusic();

    public static void UnPauseMusic() => Manager?.UnPauseMusic();

    /// <inheritdoc cref="SoundManager.PlayInPool"/>
    public static void PlayInPool(SoundClip? clip, object key, bool loop) => Manager?.PlayInPool(clip, key, loop);

    public static void StopInPool(object key) => Manager?.StopInPool(key);

    public static void PauseInPool(object key) => Manager?.PauseInPool(key);

    public static void UnPauseInPool(object key) => Manager?.UnPauseInPool(key);

    /// <summary>All effects stand still, as the level does; music and the interface's sounds go on.</summary>
    public static void PauseSound() => Audio.IsPaused = true;

    public static void UnPauseSound() => Audio.IsPaused = false;
}
