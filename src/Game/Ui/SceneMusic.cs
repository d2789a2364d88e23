/*
 * Plays its clip when the component starts and stops the music when it is destroyed.
 */
namespace Tillory.Ui;

/// <summary>The music of its scene.</summary>
public sealed class SceneMusic : GameComponent
{
    public required SoundClip Clip { get; init; }

    protected override void OnStarted() => SoundHelper.PlayMusic(Clip);

    protected override void OnDestroyed() => SoundHelper.StopMusic();
}
