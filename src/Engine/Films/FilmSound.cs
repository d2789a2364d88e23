namespace Tillory.Engine;

/// <summary>Something that is heard at a moment of a play.</summary>
public sealed class FilmSound
{
    /// <summary>In seconds.</summary>
    public float At { get; init; }

    public required SoundClip Clip { get; init; }

    public float Volume { get; init; } = 1;
}
