namespace Tillory.Cheats;

/// <summary>Any kitchen: how good the machines of the player's farm are.</summary>
public static class UpgradeCheats
{
    private static ProgressController Progress => GameState.Instance.ProgressController;

    extension(UpgradesController upgrades)
    {
        /// <summary>Every machine is as good as it should be in the next level.</summary>
        public void CheatResetUpgradesToRecommended()
        {
            if (upgrades.IsPaidUpgradesEnabled) SetLevels(upgrades, name => upgrades.GetRecommendedUpgradeLevel(name, Progress.NextRegularLevelId));
            else Log.TraceError(FarmLogTag.Upgrades, "Can't upgrade to recommended while paid upgrades are disabled");
        }

        /// <summary>Every machine is as it came.</summary>
        public void CheatResetUpgrades()
        {
            if (upgrades.IsPaidUpgradesEnabled) SetLevels(upgrades, static _ => 0);
            else Log.TraceError(FarmLogTag.Upgrades, "Can't reset upgrades while paid upgrades are disabled");
        }
    }

    extension(UpgradesDeliveryController deliveries)
    {
        public void CheatResetDeliveries()
        {
            deliveries.Saved.Deliveries.Clear();
            deliveries.Owner.Save();
        }
    }

    private static void SetLevels(UpgradesController upgrades, Func<string, int> getLevel)
    {
        LevelId next = Progress.NextRegularLevelId;
        if (Progress.IsLastRegularLevelWon || GameState.Instance.FarmController.GetUpgradeInfos(next.FarmName) is not { } infos) return;
        foreach (string name in infos.Select(static upgrade => upgrade.Name))
        {
            if (upgrades.IsUpgradeUnlocked(name, next))
            {
                FarmUpgradeState machine = upgrades.Saved.GetOrCreateFarmUpgradeState(next.FarmName, name);
                machine.UpgradeLevel = getLevel(name);
                machine.UpgradeUnlockShown = true; // or the menu would tell of a whole kitchen at once
            }
            else if (upgrades.Saved.TryGetFarmUpgradeState(next.FarmName, name, out FarmUpgradeState? machine)) machine.UpgradeLevel = -1;
        }
        upgrades.Owner.Save();
    }
}
