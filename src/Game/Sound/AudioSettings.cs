namespace Tillory.Common;

/// <summary>Applies the player's choice of music and sounds, and keeps the game silent while nobody looks at it or an ad speaks.</summary>
public sealed class AudioSettings : GameComponent
{
    private static bool _appFocus = true, _videoAd;

    static AudioSettings() => World.Cleared += static () =>
    {
        _appFocus = true;
        _videoAd = false;
    };

    public static bool IsAppVisible => _appFocus && !_videoAd;

    /// <summary>Decibels.</summary>
    public float FullMusicVolumeValue { get; init; }

    /// <inheritdoc cref="FullMusicVolumeValue"/>
    public float FullSoundVolumeValue { get; init; }

    private static SoundController Settings => GameState.Instance.SoundController;

    public void UpdateMusic(bool isOn) => Mixer.SetVolume("MusicVolume", isOn ? FullMusicVolumeValue : Mixer.Mute);

    public void UpdateSound(bool isOn)
    {
        Mixer.SetVolume("SoundVolume", isOn ? FullSoundVolumeValue : Mixer.Mute);
        UpdateFilms();
    }

    public void UpdateAllVolume()
    {
        UpdateMusic(IsAppVisible && Settings.IsMusicEnabled);
        UpdateSound(IsAppVisible && Settings.IsSoundEnabled);
    }

    public void UpdateVideoAdMute(bool isMuted)
    {
        _videoAd = isMuted;
        UpdateAllVolume();
    }

    /// <summary>A film is heard while it keeps the game silent, but not by somebody who wants no sounds.</summary>
    private void UpdateFilms() => Mixer.SetVolume("FilmVolume", _appFocus && Settings.IsSoundEnabled ? FullSoundVolumeValue : Mixer.Mute);

    protected override void OnStarted()
    {
        Listen<SettingsMusicChanged>(change => UpdateMusic(change.MusicEnabled));
        Listen<SettingsSoundChanged>(change => UpdateSound(change.SoundEnabled));
        Listen<VideoAdMuteChanged>(change => UpdateVideoAdMute(change.IsMuted));
        Listen<AppFocusChanged>(change =>
        {
            _appFocus = change.Focus;
            UpdateAllVolume();
        });
        UpdateMusic(Settings.IsMusicEnabled);
        UpdateSound(Settings.IsSoundEnabled);
    }
}
