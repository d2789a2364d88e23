namespace Tillory.Analytics;

/// <summary>How well a kitchen is equipped.</summary>
public static class UpgradeShares
{
    /// <summary>How much of the level's farm the player has bought, in percent: what makes the kitchen faster, and what makes it earn more.</summary>
    public static (int Efficiency, int Money) GetUpgradesAnalytics(LevelId level, UpgradesController upgrades)
    {
        if (level.IsEndless) return (100, 100);
        return level.IsRegular
            ? Share(level.FarmName, upgrades, name =>
                (upgrades.GetCurUpgradeLevel(level.FarmName, name) + 1, upgrades.GetTotalUpgradeLevels(level.FarmName, name)))
            : (0, 0);
    }

    /// <summary>The same, of what is recommended for the level.</summary>
    public static (int Efficiency, int Money) GetRecommendedUpgradesAnalytics(LevelId level, Func<string, int> getUpgradeLevel, UpgradesController upgrades) =>
        Share(level.FarmName, upgrades, name =>
        {
            int recommended = Enumerable.Range(1, Math.Max(0, upgrades.GetTotalUpgradeLevels(level.FarmName, name) - 1))
                .TakeWhile(tier => upgrades.GetUpgradeLevelInfo(level.FarmName, name, tier) is { } info && info.RecommendLevel <= level.LevelIndex).Count();
            return (Math.Clamp(getUpgradeLevel(name), 0, recommended), recommended);
        });

    private static (int Efficiency, int Money) Share(string farm, UpgradesController upgrades, Func<string, (int Owned, int Total)> count)
    {
        ILookup<bool, (int Owned, int Total)> counts = upgrades.GetUpgradableUpgradeNames(farm)
            .ToLookup(name => upgrades.IsEfficiencyUpgrade(farm, name), count);
        return (ToPercent(counts[true]), ToPercent(counts[false]));
    }

    private static int ToPercent(IEnumerable<(int Owned, int Total)> counts)
    {
        int owned = 0, total = 0;
        foreach ((int one, int all) in counts) (owned, total) = (owned + one, total + all);
        return total == 0 ? 0 : (int)MathF.Ceiling(100f * owned / total);
    }
}
