namespace Tillory.Behaviour.Gameplay;

/// <summary>Something falls into the trash.</summary>
public sealed class TrashPlaceSoundPlayer : BaseFarmComponent
{
    private const string SoundId = "Cooking_Trash";

    public required TrashPlace TrashPlace { get; init; }

    protected override void InitInternal(Level level)
    {
        SoundClip? clip = GameState.Instance.SoundController.GetSound(SoundId);
        Listen(TrashPlace.OnUse, _ => SoundHelper.PlaySound(clip));
    }
}
