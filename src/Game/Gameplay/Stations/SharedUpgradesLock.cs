namespace Tillory.Behaviour.Gameplay;

/// <summary>Shows something depending on which machines the player has: a table that several of them share.</summary>
public sealed class SharedUpgradesLock : BaseFarmComponent
{
    public enum Condition
    {
        AnyLocked = 0,
        AllLocked = 1,
        AnyUnlocked = 2,
        AllUnlocked = 3,
    }

    public Condition UnlockCondition { get; init; }
    [FarmUpgradeType, NotNullOrEmptyCollection] public List<string> UpgradeNames { get; init; } = [];
    [NotNullOrEmptyCollection] public List<Node> UnlockObjects { get; init; } = [];

    protected override void InitInternal(Level level)
    {
        Predicate<string> isUnlocked = level.CurLevelInfoProvider.IsUpgradeUnlocked;
        bool isShown = UnlockCondition switch
        {
            Condition.AnyLocked => !UpgradeNames.TrueForAll(isUnlocked),
            Condition.AllLocked => !UpgradeNames.Exists(isUnlocked),
            Condition.AnyUnlocked => UpgradeNames.Exists(isUnlocked),
            Condition.AllUnlocked => UpgradeNames.TrueForAll(isUnlocked),
            _ => false,
        };
        foreach (Node item in UnlockObjects) item.Active = isShown;
    }
}
