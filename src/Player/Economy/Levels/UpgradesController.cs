using System.Diagnostics.CodeAnalysis;

namespace Tillory.Core.Controller;

/// <summary>
/// How good the machines of the kitchens are. A level of a machine is counted from 0, the form in which it joins the kitchen; -1 is a machine that
/// the player does not have yet. With paid upgrades the player buys level after level, else machines get better as the player comes along.
/// </summary>
public sealed partial class UpgradesController(ISavedGame owner, FarmController farm, ProgressController progress, DefsController defs)
    : RecordController<UpgradesControllerState>(owner)
{
    private readonly Dictionary<string, IReadOnlyList<string>> _upgradableNames = [];

    public override string Name => "upgrades";

    public bool IsPaidUpgradesEnabled => defs.GetFeature(FeatureNames.PaidUpgrades);

    private LevelId NextLevel => progress.NextRegularLevelId;

    public override void Reset()
    {
        base.Reset();
        _upgradableNames.Clear();
    }

    public override void Init() => Listen<LevelFinished>(OnLevelFinished);

    public override void TryRefreshConfig() => _upgradableNames.Clear();

    public override void PostLoad()
    {
        if (!Saved.NeedMigrate || !IsPaidUpgradesEnabled) return;
        Saved.NeedMigrate = false;
        if (!progress.IsLastRegularLevelWon) KeepWhatWasFree();
    }

    /// <summary>The machines of a farm that can get better, in the order in which they join the kitchen.</summary>
    public IReadOnlyList<string> GetUpgradableUpgradeNames(string farmName)
    {
        if (_upgradableNames.TryGetValue(farmName, out IReadOnlyList<string>? known)) return known;
        if (farm.GetUpgradeInfos(farmName) is not { } upgrades) return [];
        IEnumerable<UpgradeInfo> upgradable = upgrades.Where(static upgrade => upgrade.Levels.Count > 1).OrderBy(static upgrade => upgrade.UnlockLevel);
        return _upgradableNames[farmName] = [.. upgradable.Select(static upgrade => upgrade.Name)];
    }

    public bool TryGetUpgradeInfo(string farmName, string upgradeName, [NotNullWhen(true)] out UpgradeInfo? upgrade) =>
        farm.TryGetUpgradeInfo(farmName, upgradeName, out upgrade);

    public UpgradeInfo? GetUpgradeInfo(string farmName, string upgradeName)
    {
        if (TryGetUpgradeInfo(farmName, upgradeName, out UpgradeInfo? upgrade)) return upgrade;
        LogError("Can't get UpgradeInfo for upgrade '{0}' for farm '{1}'", upgradeName, farmName);
        return null;
    }

    public bool TryGetUpgradeLevelInfo(string farmName, string upgradeName, int level, [NotNullWhen(true)] out UpgradeLevelInfo? info)
    {
        info = TryGetUpgradeInfo(farmName, upgradeName, out UpgradeInfo? upgrade) ? upgrade.Levels.ElementAtOrDefault(level) : null;
        return info != null;
    }

    public UpgradeLevelInfo? GetUpgradeLevelInfo(string farmName, string upgradeName, int level)
    {
        if (TryGetUpgradeLevelInfo(farmName, upgradeName, level, out UpgradeLevelInfo? info)) return info;
        LogError("Can't get UpgradeLevelInfo for farm '{0}' for upgrade '{1}' for level '{2}'", farmName, upgradeName, level);
        return null;
    }

    public int GetTotalUpgradeLevels(string farmName, string upgradeName) => FindUpgrade(farmName, upgradeName)?.Levels.Count ?? -1;

    public int GetMaxUpgradeLevel(string farmName, string upgradeName) => FindUpgrade(farmName, upgradeName) is { } upgrade ? GetMaxLevel(upgrade) : -1;

    public int GetUpgradeLevelPrice(string farmName, string upgradeName, int level) => GetUpgradeLevelInfo(farmName, upgradeName, level)?.PriceSoft ?? -1;

    public bool CanAcquireUpgradeForAd(string farmName, string upgradeName, int level) =>
        TryGetUpgradeLevelInfo(farmName, upgradeName, level, out UpgradeLevelInfo? info) && info.CanAcquireForAd;

    public int GetCurUpgradeLevel(string farmName, string upgradeName)
    {
        if (FindUpgrade(farmName, upgradeName) is not { } upgrade) return -1;
        if (!IsPaidUpgradesEnabled) return GetMaxUnlockedLevel(farmName, upgrade, NextLevel);
        if (Saved.TryGetFarmUpgradeState(farmName, upgradeName, out FarmUpgradeState? state)) return Math.Min(state.UpgradeLevel, GetMaxLevel(upgrade));
        return farmName == NextLevel.FarmName && NextLevel.LevelIndex >= upgrade.UnlockLevel ? 0 : -1;
    }

    public bool IsUpgradeLevelAcquired(string farmName, string upgradeName, int level) =>
        FindUpgrade(farmName, upgradeName) != null && GetCurUpgradeLevel(farmName, upgradeName) >= level;

    public bool IsAnyUpgradeOnFarmAcquired(string farmName) => GetUpgradableUpgradeNames(farmName).Any(upgrade => GetCurUpgradeLevel(farmName, upgrade) > 0);

    /// <summary>The player can buy the machine's next level: there is one, and the player has come far enough.</summary>
    public bool CanUpgrade(string farmName, string upgradeName)
    {
        if (!IsPaidUpgradesEnabled)
        {
            LogError("UpgradesController.CanUpgrade: can't upgrade state while paid upgrades are disabled");
            return false;
        }
        return FindUpgrade(farmName, upgradeName) is { } upgrade && CanGetBetter(farmName, upgradeName)
            && NextLevel.LevelIndex >= upgrade.Levels[GetCurUpgradeLevel(farmName, upgradeName) + 1].UnlockLevel;
    }

    /// <summary>The machine stands in the kitchen that the player is in, and has a next level. That configs know no such machine is no error here.</summary>
    public bool CanGetBetter(string farmName, string upgradeName)
    {
        if (!IsPaidUpgradesEnabled || progress.IsLastRegularLevelWon || farmName != NextLevel.FarmName) return false;
        if (!TryGetUpgradeInfo(farmName, upgradeName, out UpgradeInfo? upgrade)) return false;
        int level = GetCurUpgradeLevel(farmName, upgradeName);
        return level >= 0 && level < GetMaxLevel(upgrade);
    }

    public bool TryUpgrade(string farmName, string upgradeName)
    {
        if (IsPaidUpgradesEnabled) return CanUpgrade(farmName, upgradeName) && TryHandOver(farmName, upgradeName);
        LogError("Couldn't upgrade state while paid upgrades are disabled");
        return false;
    }

    /// <summary>For a level that is paid for, whatever new configs ask of those who buy it today.</summary>
    public bool TryHandOver(string farmName, string upgradeName)
    {
        if (!CanGetBetter(farmName, upgradeName)) return false;
        Saved.GetOrCreateFarmUpgradeState(farmName, upgradeName).UpgradeLevel++;
        Owner.Save();
        EventManager.Fire(new FarmUpgraded(farmName, upgradeName));
        return true;
    }

    private static void LogError([StringSyntax(StringSyntaxAttribute.CompositeFormat)] string format, params ReadOnlySpan<object?> arguments) =>
        Log.TraceErrorFormat(FarmLogTag.Upgrades, format, arguments);

    private static int GetMaxLevel(UpgradeInfo upgrade) => Math.Max(0, upgrade.Levels.Count - 1);

    /// <summary>What a machine is without paid upgrades.</summary>
    private int GetMaxUnlockedLevel(string farmName, UpgradeInfo upgrade, LevelId levelId)
    {
        if (levelId.FarmName != farmName) return farm.GetFarmOrder(levelId.FarmName) < farm.GetFarmOrder(farmName) ? -1 : GetMaxLevel(upgrade);
        if (levelId.LevelIndex < upgrade.UnlockLevel) return -1;
        int firstLocked = upgrade.Levels.FindIndex(level => level.UnlockLevel > levelId.LevelIndex);
        return firstLocked < 0 ? GetMaxLevel(upgrade) : firstLocked - 1;
    }

    private UpgradeInfo? FindUpgrade(string farmName, string upgradeName)
    {
        if (!TryGetUpgradeInfo(farmName, upgradeName, out UpgradeInfo? upgrade)) LogError("Invalid upgrade name '{0}' for farm '{1}'", upgradeName, farmName);
        return upgrade;
    }
}
