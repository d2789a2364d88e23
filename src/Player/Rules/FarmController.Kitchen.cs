/*
 * Answers questions about one farm's kitchen: its customers, upgrades, dishes and foods. The
 * lookups go through TryGetFarmConfig, which logs an unknown farm, and the caller then gets null,
 * false, zero or -1. Nothing here loads configs, so a farm is unknown until TryRefreshConfig has
 * filled _farms. The Try methods for a single upgrade or food stay silent when only that item is
 * missing, and their Get counterparts add a line to the log.
 */
using System.Diagnostics.CodeAnalysis;

namespace Tillory.Core.Controller;

public sealed partial class FarmController
{
    /// <inheritdoc cref="CommonFarmInfo.FirstSpawn"/>
    public TimeDelta GetFirstSpawn(string farmName) => GetInfo(farmName)?.CommonInfo.FirstSpawn ?? TimeDelta.Zero;

    /// <summary>In percent; -1 for a farm that there is not.</summary>
    public int GetFarmCatAppearChance(string farmName) => GetInfo(farmName)?.CommonInfo.FarmCatAppearChance ?? -1;

    /// <summary>
    /// Zero also stands for an unknown farm, so the result alone does not tell the two apart.
    /// </summary>
    public TimeDelta GetFarmCatWaitTime(string farmName) => GetInfo(farmName)?.CommonInfo.FarmCatWaitTime ?? TimeDelta.Zero;

    /// <summary>The ids of the customers who come to the farm.</summary>
    public IReadOnlyList<string>? GetVisitors(string farmName) => GetInfo(farmName)?.CommonInfo.VisitorIds;

    public RewardInfo? GetFarmFinishReward(string farmName) => GetInfo(farmName)?.FinishReward;

    public IReadOnlyList<AliasInfo>? GetAliasInfos(string farmName) => GetInfo(farmName)?.Aliases;

    public IReadOnlyList<UpgradeInfo>? GetUpgradeInfos(string farmName) => GetInfo(farmName)?.Upgrades;

    public IReadOnlyList<FoodInfo>? GetFoodInfos(string farmName)
    {
        // An empty name is caught first, so that the log names this method instead of reporting a
        // farm that was not found.
        if (farmName.Length > 0) return GetInfo(farmName)?.Foods;
        LogError("FarmController.GetFoodInfos: can't get food infos: input is invalid");
        return null;
    }

    /// <summary>That a farm has no such upgrade is no error here.</summary>
    public bool TryGetUpgradeInfo(string farmName, string upgradeName, [NotNullWhen(true)] out UpgradeInfo? upgrade)
    {
        upgrade = GetInfo(farmName)?.Upgrades.Find(info => info.Name == upgradeName);
        return upgrade != null;
    }

    public UpgradeInfo? GetUpgradeInfo(string farmName, string upgradeName)
    {
        // For an unknown farm the log gets two lines, one from the farm lookup and one from here.
        if (TryGetUpgradeInfo(farmName, upgradeName, out UpgradeInfo? upgrade)) return upgrade;
        LogError("Can't find Upgrade info for farm '{0}' for upgrade name '{1}'", farmName, upgradeName);
        return null;
    }

    public bool TryGetUpgradeLevelInfo(string farmName, string upgradeName, int upgradeLevel, [NotNullWhen(true)] out UpgradeLevelInfo? level)
    {
        level = null;
        if (!TryGetUpgradeInfo(farmName, upgradeName, out UpgradeInfo? upgrade)) return false;
        // Levels count from 0: with three of them, 0 to 2 are accepted and 3 is logged. So is the
        // -1 that ICurLevelInfoProvider gives for a locked upgrade, so callers should check for
        // that first.
        if (upgradeLevel >= 0 && upgradeLevel < upgrade.Levels.Count) level = upgrade.Levels[upgradeLevel];
        else LogError("Invalid upgrade level '{0}' for upgrade '{1}' for farm '{2}'", upgradeLevel, upgradeName, farmName);
        return level != null;
    }

    /// <summary>That a farm has no such food is no error here.</summary>
    public bool TryGetFoodInfo(string farmName, string foodName, [NotNullWhen(true)] out FoodInfo? food)
    {
        food = null;
        // TryGetFarmConfig has to come first: it logs an unknown farm and keeps the indexer from
        // throwing on a missing key. The food then comes from a dictionary, not a search through
        // the list, as this is asked often during a level.
        if (farmName.Length > 0 && foodName.Length > 0) return TryGetFarmConfig(farmName, out _) && _farms[farmName].Foods.TryGetValue(foodName, out food);
        LogError("FarmController.GetFoodInfo: can't get food info for food name '{0}' for farm '{1}': input is invalid", foodName, farmName);
        return false;
    }

    public FoodInfo? GetFoodInfo(string farmName, string foodName)
    {
        if (TryGetFoodInfo(farmName, foodName, out FoodInfo? food)) return food;
        LogError("FarmController.GetFoodInfo: can't get food info by name '{0}' : food not found", foodName);
        return null;
    }

    /// <summary>What can be cooked from a food.</summary>
    public bool TryGetFoodInfosByCookingItem(string cookingItem, string farmName, out List<FoodInfo> foods)
    {
        // A new list on each call and never null, so callers may change it without touching the
        // config. It stays empty, and the result false, for bad input and for no match alike.
        foods = [];
        if (cookingItem.Length == 0 || farmName.Length == 0) LogError("Invalid arguments: cookingItemName: '{0}', farmName: '{1}'", cookingItem, farmName);
        else if (GetInfo(farmName) is { } farm) foods = farm.Foods.FindAll(food => food.CookingItem == cookingItem);
        return foods.Count > 0;
    }

    private FarmInfo? GetInfo(string farmName) => TryGetFarmConfig(farmName, out FarmConfig? config) ? config.Info : null;
}
