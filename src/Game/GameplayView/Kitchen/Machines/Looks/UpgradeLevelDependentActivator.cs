namespace Tillory.Behaviour.Gameplay;

/// <summary>Shows what belongs to one level of an upgrade: the extra that the first one still lacks, the sign that the last one no longer needs.</summary>
public sealed class UpgradeLevelDependentActivator : BaseFarmComponent
{
    [FarmUpgradeType] public required string UpgradeName { get; init; }

    /// <summary>For each level of the upgrade, from 0 on. Beyond the last one nothing is seen.</summary>
    [NotNullOrEmptyCollection] public List<Node> Levels { get; init; } = [];

    protected override void InitInternal(Level level)
    {
        int now = Math.Max(0, level.CurLevelInfoProvider.GetCurUpgradeLevel(UpgradeName));
        for (int i = 0; i < Levels.Count; i++) Levels[i].Active = i == now;
    }
}
