/*
 * Keeps two independent switches, one for sounds and one for music, both on at first.
 */
using System.Xml;

namespace Tillory.Core.Controller.State;

/// <summary>What the player wants to hear on this device.</summary>
public sealed class SoundControllerState : XmlNodeSerializable<SoundControllerState>
{
    public bool SoundEnabled { get; set; } = true;
    public bool MusicEnabled { get; set; } = true;

    public SoundControllerState Load(XmlNode node)
    {
        // The fallbacks equal the initial values of the properties, so a save without these
        // attributes leaves both on. Change a default in both places.
        SoundEnabled = node.GetAttrValue("sound_enabled", true);
        MusicEnabled = node.GetAttrValue("music_enabled", true);
        return this;
    }

    public void Save(XmlElement element)
    {
        element.AddAttrValue("sound_enabled", SoundEnabled);
        element.AddAttrValue("music_enabled", MusicEnabled);
    }
}
