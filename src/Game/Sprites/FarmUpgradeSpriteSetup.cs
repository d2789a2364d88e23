/*
 * Finds the sprite for an upgrade of one farm at a given level. Efficiency upgrades are looked up
 * first by speed step and number of places in MachineUpgradeIcons. All others, and those without a
 * match there, use UpgradeIcons, where the current levels of other machines may swap the sprite.
 */
namespace Tillory.Common.SpriteSetups;

/// <summary>How the machines of a farm look at each of their levels.</summary>
public sealed class FarmUpgradeSpriteSetup : Record
{
    [FarmName] public required string FarmName { get; init; }

    /// <summary>Machines whose look follows from how fast they are and how much fits in.</summary>
    public List<MachineUpgradeIcon> MachineUpgradeIcons { get; init; } = [];

    public List<UpgradeIcon> UpgradeIcons { get; init; } = [];

    /// <summary>Null when nobody has drawn it.</summary>
    public Sprite? GetUpgradeIcon(string upgradeName, int upgradeLevel, UpgradesController upgrades)
    {
        if (upgrades.IsEfficiencyUpgrade(FarmName, upgradeName) && FindMachineIcon(upgradeName, upgradeLevel, upgrades) is { } machine) return machine;
        // Name and level must both match exactly; no lower level stands in for a missing one.
        if (UpgradeIcons.Find(icon => icon.UpgradeName == upgradeName && icon.Level == upgradeLevel) is not { } found) return null;
        // The first entry whose machines all match wins, so order matters. An entry with no
        // machines always matches and hides those after it.
        return found.DependentUpgradeIcons.Find(icon => icon.DependentMachines.TrueForAll(IsAtLevel))?.Sprite ?? found.Sprite;

        bool IsAtLevel(UpgradeMachineLevelPair machine) => upgrades.GetCurUpgradeLevel(FarmName, machine.UpgradeName) == machine.Level;
    }

    public override void CheckDescription()
    {
        // Only logs, once for the whole setup however many entries are wrong.
        if (MachineUpgradeIcons.SelectMany(static icon => icon.TimeUpgradeIcons)
            .SelectMany(static icon => icon.PlacesUpgradeIcons)
            .Any(static icon => icon.Places < 0))
        {
            Log.TraceError(FarmLogTag.SpriteSetup, this, "Machine places can't be less than zero");
        }
    }

    private Sprite? FindMachineIcon(string upgradeName, int upgradeLevel, UpgradesController upgrades)
    {
        // With fewer than two levels there is nothing to split into speed and places, so the
        // caller goes on to UpgradeIcons.
        if (upgrades.GetUpgradeInfo(FarmName, upgradeName) is not { Levels.Count: > 1 } upgrade) return null;
        if (!MachineUpgradeHelper.TryGetMachineLevels(upgrade, upgradeLevel, out int timeLevel, out int places)) return null;
        foreach (MachineUpgradeIcon machine in MachineUpgradeIcons.Where(icon => icon.UpgradeName == upgradeName))
        {
            // Faster steps than were drawn use the last one: with three icons, time level 5 takes
            // index 2. The list must not be empty, or Clamp throws because its maximum is -1.
            MachineTimeUpgradeIcon time = machine.TimeUpgradeIcons[Math.Clamp(timeLevel, 0, machine.TimeUpgradeIcons.Count - 1)];
            // Places are not clamped: without an exact match the next entry of the same upgrade is
            // tried, and in the end null is returned.
            if (time.PlacesUpgradeIcons.Find(icon => icon.Places == places) is { } found) return found.Sprite;
        }
        return null;
    }

    public sealed class MachineUpgradeIcon
    {
        public required string UpgradeName { get; init; }

        /// <summary>By how often the machine has become faster.</summary>
        [NotNullOrEmptyCollection] public required List<MachineTimeUpgradeIcon> TimeUpgradeIcons { get; init; }
    }

    public sealed class MachineTimeUpgradeIcon
    {
        public required List<MachinePlacesUpgradeIcon> PlacesUpgradeIcons { get; init; }
    }

    public sealed class MachinePlacesUpgradeIcon
    {
        public int Places { get; init; }
        public required Sprite Sprite { get; init; }
    }

    public sealed class UpgradeIcon
    {
        public required string UpgradeName { get; init; }
        public int Level { get; init; }
        public required Sprite Sprite { get; init; }

        /// <summary>Other looks, while other machines stand at certain levels.</summary>
        public List<DependentUpgradeIcon> DependentUpgradeIcons { get; init; } = [];
    }

    public sealed class DependentUpgradeIcon
    {
        public required Sprite Sprite { get; init; }
        public required List<UpgradeMachineLevelPair> DependentMachines { get; init; }
    }
}
