namespace Tillory.Ui;

/// <summary>The sound of something that the player clicks and that is no button.</summary>
public sealed class ClickSound : GameComponent, IClicked
{
    public required SoundClip Sound { get; init; }

    void IClicked.OnClicked(Touch touch) => SoundHelper.PlayUi(Sound);
}
