namespace Tillory.Gallery;

/// <summary>Turns a group of sounds up and down.</summary>
public sealed class VolumeSlider : Component
{
    public required Slider Slider { get; set; }

    /// <summary>The mixer's name for it.</summary>
    public required string Volume { get; set; }

    protected override void OnCreated() => Slider.Changed += value => Mixer.SetVolume(Volume, value <= 0 ? Mixer.Mute : 20 * MathF.Log10(value));
}
