namespace Tillory.Core.Controller;

public sealed partial class UpgradesController
{
    /// <summary>The machines that should be better in this level, the most urgent first.</summary>
    public List<string> GetRecommendedUpgrades(LevelId levelId) =>
        [.. FindRecommended(levelId).OrderBy(static recommended => recommended.LevelIndex).Select(static recommended => recommended.Upgrade)];

    public bool HasRecommendedUpgrades(LevelId levelId) => FindRecommended(levelId).Any();

    /// <summary>What the machine should be in this level; -1 when it is not there yet.</summary>
    public int GetRecommendedUpgradeLevel(string upgradeName, LevelId levelId)
    {
        if (FindUpgrade(levelId.FarmName, upgradeName) is not { } upgrade || levelId.LevelIndex < upgrade.UnlockLevel) return -1;
        int firstLater = upgrade.Levels.FindIndex(level => level.RecommendLevel > levelId.LevelIndex);
        return firstLater < 0 ? GetMaxLevel(upgrade) : firstLater - 1;
    }

    /// <summary>The machine and its level that a farm recommends before all others. Null and -1 when it recommends none.</summary>
    public (string? Upgrade, int Level) GetFirstRecommendedUpgrade(string farmName) =>
        FindFirstRecommendation(farmName) is { } first ? (first.Upgrade, first.UpgradeLevel) : (null, -1);

    /// <summary>On the first farm the shop opens with the first recommendation.</summary>
    public bool IsUpgradesShopUnlocked(LevelId levelId)
    {
        if (!IsPaidUpgradesEnabled) return false;
        if (!levelId.IsRegular)
        {
            LogError("UpgradesController.IsUpgradesShopUnlocked: unsupported level id '{0}'", levelId);
            return false;
        }
        int order = farm.GetFarmIndexByName(levelId.FarmName);
        return order > 0 || order == 0 && levelId.LevelIndex >= FindFirstRecommendation(levelId.FarmName)?.LevelIndex;
    }

    /// <summary>The shop opens with this very level.</summary>
    public bool IsUpgradesShopUnlockLevel(LevelId levelId) => IsPaidUpgradesEnabled
        && farm.FirstFarm is { } first && FindFirstRecommendation(first.Name) is { } recommendation
        && levelId == new LevelId(first.Name, recommendation.LevelIndex);

    /// <summary>It changes how the machine cooks, not only what its food earns.</summary>
    public bool IsEfficiencyUpgrade(string farmName, string upgradeName)
    {
        if (FindUpgrade(farmName, upgradeName) is not { Levels: [var first, .. var others] }) return false;
        return others.Count == 0
            ? first.Places >= 1 || !first.Time.IsZero || !first.OvercookTime.IsZero
            : others.Exists(level => (level.Places, level.Time, level.OvercookTime) != (first.Places, first.Time, first.OvercookTime));
    }

    /// <summary>The shield booster does something for this machine.</summary>
    public static bool IsUpgradeAffectedByShield(UpgradeInfo upgrade) =>
        upgrade.IsAffectedByBoosterTractor || upgrade.Levels.Exists(static level => level.IsAffectedByBoosterShield);

    /// <summary>The shield booster does something in the player's next level.</summary>
    public bool IsAnyAffectedByTractorUpgradeUnlocked(string farmName) =>
        farm.GetUpgradeInfos(farmName)?.Any(upgrade => IsUpgradeAffectedByShield(upgrade) && IsUpgradeUnlocked(upgrade.Name, NextLevel)) ?? false;

    /// <summary>The shield booster does something in this endless level.</summary>
    public bool IsAnyAffectedByTractorUpgradeUnlockedEndless(LevelId levelId)
    {
        if (!levelId.IsEndless)
        {
            LogError("UpgradesController.IsAnyAffectedByTractorUpgradeUnlockedEndless: unsupported level id '{0}'", levelId);
            return false;
        }
        IEnumerable<UpgradeInfo> affected = farm.GetUpgradeInfos(levelId.FarmName)?.Where(IsUpgradeAffectedByShield) ?? [];
        return affected.Any(upgrade => GetRecommendedUpgradeLevel(upgrade.Name, levelId) >= 0);
    }

    /// <summary>For each machine the first level that it lacks.</summary>
    private IEnumerable<Recommendation> FindRecommended(LevelId levelId)
    {
        if (!levelId.IsRegular)
        {
            LogError("UpgradesController.ForeachRecommendedUpgrade: unsupported level id '{0}'", levelId);
            return [];
        }
        return GetUpgradableUpgradeNames(levelId.FarmName).Select(FindNext).OfType<Recommendation>();

        Recommendation? FindNext(string upgrade)
        {
            int current = GetCurUpgradeLevel(levelId.FarmName, upgrade);
            return current < 0 ? null : GetRecommendations(levelId.FarmName, upgrade).Skip(current + 1)
                .TakeWhile(next => IsUpgradeLevelUnlocked(upgrade, next.UpgradeLevel, levelId))
                .FirstOrDefault(next => next.LevelIndex >= 0 && next.LevelIndex <= levelId.LevelIndex);
        }
    }

    private Recommendation? FindFirstRecommendation(string farmName) => GetUpgradableUpgradeNames(farmName)
        .SelectMany(upgrade => GetRecommendations(farmName, upgrade)).Where(static level => level.LevelIndex >= 0).MinBy(static level => level.LevelIndex);

    private IEnumerable<Recommendation> GetRecommendations(string farmName, string upgrade) =>
        FindUpgrade(farmName, upgrade)!.Levels.Select((level, index) => new Recommendation(upgrade, index, level.RecommendLevel));

    /// <param name="LevelIndex">From this level of the farm on, the machine should be that good. -1 when there is no such level.</param>
    private sealed record Recommendation(string Upgrade, int UpgradeLevel, int LevelIndex);
}
