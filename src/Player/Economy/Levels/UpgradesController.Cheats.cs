/*
 * Overwrites the machine levels on the farm of the player's next level, without payment. Each
 * cheat hands its own rule for the level to one shared loop, which saves once at the end.
 */
namespace Tillory.Core.Controller;

public sealed partial class UpgradesController
{
    /// <summary>For testers: every machine is as good as it should be in the next level.</summary>
    public void CheatResetUpgradesToRecommended()
    {
        if (IsPaidUpgradesEnabled) CheatSetLevels(upgrade => GetRecommendedUpgradeLevel(upgrade, NextLevel));
        else LogError("Can't upgrade to recommended while paid upgrades are disabled");
    }

    /// <summary>For testers: every machine is as it came.</summary>
    public void CheatResetUpgrades()
    {
        if (IsPaidUpgradesEnabled) CheatSetLevels(static _ => 0);
        else LogError("Can't reset upgrades while paid upgrades are disabled");
    }

    private void CheatSetLevels(Func<string, int> getLevel)
    {
        if (progress.IsLastRegularLevelWon || farm.GetUpgradeInfos(NextLevel.FarmName) is not { } upgrades) return;
        foreach (string upgrade in upgrades.Select(static upgrade => upgrade.Name))
        {
            // A locked machine gets -1 only where a record exists. With unlock level 3 and next
            // level index 2 it drops to -1; LetNewMachinesJoin raises it to 0 at index 3.
            if (IsUpgradeUnlocked(upgrade, NextLevel)) Saved.GetOrCreateFarmUpgradeState(NextLevel.FarmName, upgrade).UpgradeLevel = getLevel(upgrade);
            else if (Saved.TryGetFarmUpgradeState(NextLevel.FarmName, upgrade, out FarmUpgradeState? state)) state.UpgradeLevel = -1;
        }
        Owner.Save();
    }
}
