namespace Tillory.Gallery;

/// <summary>Plays a sound once, or lets the music change to it.</summary>
public sealed class SoundButton : Component, IClicked
{
    private const float MusicFade = 1.5f;

    public required SoundClip Sound { get; set; }
    public required SoundSource Source { get; set; }
    public bool IsMusic { get; set; }

    public void OnClicked(Touch touch)
    {
        if (IsMusic) Source.ChangeTo(Sound, fade: MusicFade);
        else Source.PlayOnce(Sound);
    }
}
