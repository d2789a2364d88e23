namespace Tillory.Utils;

/// <summary>Tells how far a machine has come, for its looks and its movements.</summary>
public static class MachineUpgradeHelper
{
    /// <param name="timeLevel">How often the machine has become faster.</param>
    /// <param name="places">How many foods fit in.</param>
    /// <returns>False for a machine that never changes; both are -1 then.</returns>
    public static bool TryGetMachineLevels(UpgradeInfo upgrade, int upgradeLevel, out int timeLevel, out int places)
    {
        timeLevel = -1;
        places = -1;
        if (upgrade.Levels.Count < 2) return false;
        timeLevel = CountImprovements(upgrade, upgradeLevel, GetSpeed);
        places = upgrade.Levels[Math.Clamp(upgradeLevel, 0, upgrade.Levels.Count - 1)].Places;
        return true;
    }

    /// <summary>A machine's quality is its speed, else the price of its foods, else its upgrade level: the first of them that ever gets better.</summary>
    public static int GetQualityLevel(UpgradeInfo upgrade, int upgradeLevel)
    {
        if (upgrade.Levels.Count < 2) return upgrade.Levels.Count - 1;
        if (TryGetTimeLevel(upgrade, upgradeLevel, out int level) || TryGetFoodPriceLevel(upgrade, upgradeLevel, out level)) return level;
        return upgradeLevel;
    }

    /// <summary>How often the machine has become faster. False and -1 for one that never does.</summary>
    public static bool TryGetTimeLevel(UpgradeInfo upgrade, int upgradeLevel, out int level) =>
        TryCountImprovements(upgrade, upgradeLevel, GetSpeed, out level);

    /// <summary>How often the machine's foods have become dearer. False and -1 when they never do.</summary>
    public static bool TryGetFoodPriceLevel(UpgradeInfo upgrade, int upgradeLevel, out int level) =>
        TryCountImprovements(upgrade, upgradeLevel, static info => info.FoodPrice, out level);

    private static long GetSpeed(UpgradeLevelInfo info) => -info.Time.MsLong;

    private static bool TryCountImprovements(UpgradeInfo upgrade, int upgradeLevel, Func<UpgradeLevelInfo, long> quality, out int count)
    {
        bool everImproves = upgrade.Levels.Exists(info => quality(info) > quality(upgrade.Levels[0]));
        count = everImproves ? CountImprovements(upgrade, upgradeLevel, quality) : -1;
        return everImproves;
    }

    private static int CountImprovements(UpgradeInfo upgrade, int upgradeLevel, Func<UpgradeLevelInfo, long> quality)
    {
        int count = 0;
        long best = quality(upgrade.Levels[0]);
        foreach (UpgradeLevelInfo info in upgrade.Levels.Skip(1).Take(upgradeLevel))
        {
            long value = quality(info);
            if (value <= best) continue;
            best = value;
            count++;
        }
        return count;
    }
}
