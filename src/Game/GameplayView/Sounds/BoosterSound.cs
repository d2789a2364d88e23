namespace Tillory.Behaviour.Gameplay;

/// <summary>How a booster sounds when a level begins with it.</summary>
public sealed class BoosterSound : BaseFarmComponent
{
    public required BoosterType Booster { get; init; }
    public required SoundClip Sound { get; init; }

    protected override void InitInternal(Level level)
    {
        if (level.CurLevelInfoProvider.HasBooster(Booster)) Listen<LevelStarted>(_ => SoundHelper.PlaySound(Sound));
    }
}
