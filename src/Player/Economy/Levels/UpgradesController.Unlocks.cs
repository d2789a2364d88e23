namespace Tillory.Core.Controller;

public sealed partial class UpgradesController
{
    private IEnumerable<FarmUpgradeState> UnlocksToShow
    {
        get
        {
            if (progress.IsLastRegularLevelWon) yield break;
            foreach (string upgrade in GetUpgradableUpgradeNames(NextLevel.FarmName))
            {
                if (!Saved.TryGetFarmUpgradeState(NextLevel.FarmName, upgrade, out FarmUpgradeState? state)) continue;
                if (state is { UpgradeUnlockShown: false, UpgradeLevel: < 1 }) yield return state;
            }
        }
    }

    public int GetUpgradeUnlockLevel(string farmName, string upgradeName) => FindUpgrade(farmName, upgradeName)?.UnlockLevel ?? -1;

    /// <summary>As the config has it: -1 for a level of a machine that has none of its own. See <see cref="GetLockingLevel(string, string, int)"/>.</summary>
    public int GetUpgradeLevelUnlockLevel(string farmName, string upgradeName, int level) =>
        FindUpgrade(farmName, upgradeName)?.Levels.ElementAtOrDefault(level)?.UnlockLevel ?? -1;

    /// <summary>The level of the farm that the player must reach for this level of the machine.</summary>
    public int GetLockingLevel(string farmName, string upgradeName, int level) =>
        FindUpgrade(farmName, upgradeName) is { } upgrade ? GetLockingLevel(upgrade, level) : -1;

    /// <summary>The number by which players know the level before it.</summary>
    public int GetUnlockLevelNumber(string farmName, string upgradeName, int level) =>
        new LevelId(farmName, GetLockingLevel(farmName, upgradeName, level)).GlobalIndex;

    /// <summary>The machine stands in the kitchen of this level.</summary>
    public bool IsUpgradeUnlocked(string upgradeName, LevelId levelId)
    {
        if (levelId.IsRegular) return FindUpgrade(levelId.FarmName, upgradeName) is { } upgrade && levelId.LevelIndex >= upgrade.UnlockLevel;
        LogError("UpgradesController.IsUpgradeUnlocked: unsupported level id '{0}'", levelId);
        return false;
    }

    /// <summary>In this level, the player may have this level of the machine.</summary>
    public bool IsUpgradeLevelUnlocked(string upgradeName, int upgradeLevel, LevelId levelId)
    {
        if (!levelId.IsRegular)
        {
            LogError("Unsupported level id type '{0}'", levelId.Type);
            return false;
        }
        if (FindUpgrade(levelId.FarmName, upgradeName) is not { } upgrade) return false;
        if (upgradeLevel == 0 || upgradeLevel < upgrade.Levels.Count) return levelId.LevelIndex >= GetLockingLevel(upgrade, upgradeLevel);
        LogError("Can't find level upgrade info for level '{0}' for upgrade '{1}' for farm '{2}'", upgradeLevel, upgradeName, levelId.FarmName);
        return false;
    }

    /// <summary>A machine has joined the kitchen, and the player has not been told yet.</summary>
    public bool NeedShowAnyUpgradeUnlock => UnlocksToShow.Any();

    /// <summary>The machines of which the player is still to be told.</summary>
    public List<string> GetNeedToShowUnlockedUpgrades() => [.. UnlocksToShow.Select(static state => state.UpgradeName)];

    public void SetNeedToShowUnlockedUpgradesShown()
    {
        foreach (FarmUpgradeState state in UnlocksToShow) state.UpgradeUnlockShown = true;
        Owner.Save();
    }

    /// <summary>The nearest level below that has an own one counts, else the machine's.</summary>
    private static int GetLockingLevel(UpgradeInfo upgrade, int upgradeLevel)
    {
        for (int level = upgradeLevel; level > 0; level--)
            if (upgrade.Levels[level].UnlockLevel >= 0) return upgrade.Levels[level].UnlockLevel;
        return upgrade.UnlockLevel;
    }

    /// <summary>New machines come with the next level. The player is told of those that were not there from the farm's beginning.</summary>
    public void LetNewMachinesJoin()
    {
        if (progress.IsLastRegularLevelWon) return;
        foreach (string upgrade in GetUpgradableUpgradeNames(NextLevel.FarmName))
        {
            int unlockLevel = GetUpgradeUnlockLevel(NextLevel.FarmName, upgrade);
            // A new version of the game may have brought one that belongs to a level before.
            bool isKnown = unlockLevel < NextLevel.LevelIndex && Saved.TryGetFarmUpgradeState(NextLevel.FarmName, upgrade, out _);
            if (isKnown || unlockLevel > NextLevel.LevelIndex) continue;
            FarmUpgradeState state = Saved.GetOrCreateFarmUpgradeState(NextLevel.FarmName, upgrade);
            state.UpgradeLevel = Math.Max(0, state.UpgradeLevel);
            state.UpgradeUnlockShown = unlockLevel == 0;
        }
        Owner.Save();
    }

    private void OnLevelFinished(LevelFinished finished)
    {
        if (finished is { LevelWon: true, LevelId.IsRegular: true }) LetNewMachinesJoin();
    }

    /// <summary>Upgrades used to come for nothing. Whoever has them keeps them.</summary>
    private void KeepWhatWasFree()
    {
        foreach (string upgrade in GetUpgradableUpgradeNames(NextLevel.FarmName))
        {
            int level = GetMaxUpgradeLevel(NextLevel.FarmName, upgrade);
            while (level >= 0 && !IsUpgradeLevelUnlocked(upgrade, level, NextLevel)) level--;
            if (level < 0) continue;
            FarmUpgradeState state = Saved.GetOrCreateFarmUpgradeState(NextLevel.FarmName, upgrade);
            if (state.UpgradeLevel == level) continue;
            state.UpgradeLevel = level;
            state.UpgradeUnlockShown = true;
        }
        Owner.Save();
    }
}
