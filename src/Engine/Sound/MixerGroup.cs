namespace Tillory.Engine;

/// <summary>Sounds whose loudness is set together, see <see cref="Mixer"/>.</summary>
public enum MixerGroup
{
    Sound,
    Music,

    /// <summary>Films, which are heard while the game's own sounds are not.</summary>
    Film,
}
