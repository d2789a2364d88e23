namespace Tillory.Service.Loading;

public sealed class LoadingAnimationSoundSequenceStep
{
    public required SoundClip Sound { get; init; }

    /// <summary>After the game's first picture.</summary>
    public float DelayInSeconds { get; init; }
}
