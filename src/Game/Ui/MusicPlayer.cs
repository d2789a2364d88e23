/*
 * Starts the clip when the component starts, and stops the music when the component is destroyed.
 */
namespace Tillory.Ui;

/// <summary>The music of its scene.</summary>
public sealed class MusicPlayer : GameComponent
{
    public required SoundClip MusicClip { get; init; }

    protected override void OnStarted() => SoundHelper.PlayMusic(MusicClip);

    protected override void OnDestroyed() => SoundHelper.StopMusic();
}
