namespace Tillory.Core.Controller.State;

/// <summary>What the player wants to hear on this device.</summary>
public sealed class SoundControllerState : XmlNodeSerializable<SoundControllerState>
{
    [Saved("sound_enabled")] public bool SoundEnabled { get; set; } = true;
    [Saved("music_enabled")] public bool MusicEnabled { get; set; } = true;
}
