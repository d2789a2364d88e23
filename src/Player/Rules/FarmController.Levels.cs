using System.Diagnostics.CodeAnalysis;

namespace Tillory.Core.Controller;

public sealed partial class FarmController
{
    /// <summary>Where a new player begins. Not valid when the game has no farms.</summary>
    public LevelId FirstLevel => FirstFarm is { } farm ? new LevelId(farm.Name, 0) : new LevelId();

    public bool CheckLevelId([NotNullWhen(true)] LevelId? levelId)
    {
        if (levelId is { IsValid: true }) return true;
        LogError("FarmController.CheckLevelId: level id '{0}' is null or invalid", levelId);
        return false;
    }

    /// <summary>Whether the farm has so many levels. For ids from saved games, which may be older than the farm.</summary>
    public bool IsValidLevelId(LevelId levelId) =>
        levelId.IsValid && _farms.TryGetValue(levelId.FarmName, out Farm? farm) && levelId.LevelIndex < farm.Levels.Count;

    public bool TryGetFarmLevelsConfig([NotNullWhen(true)] LevelId? levelId, [NotNullWhen(true)] out FarmLevelsConfig? config)
    {
        config = null;
        return CheckLevelId(levelId) && TryGetFarmLevelsConfig(levelId.FarmName, out config);
    }

    /// <summary>-1 for a farm that there is not.</summary>
    public int GetTotalFarmLevels(string farmName) => TryGetFarmLevelsConfig(farmName, out FarmLevelsConfig? config) ? config.Levels.Count : -1;

    /// <inheritdoc cref="GetTotalFarmLevels(string)"/>
    public int GetTotalFarmLevels(int order) => GetFarmLevelsConfigByOrder(order)?.Levels.Count ?? -1;

    public LevelInfo? GetLevelInfoById(LevelId? levelId)
    {
        if (!TryGetFarmLevelsConfig(levelId, out FarmLevelsConfig? config)) return null;
        if (levelId.LevelIndex < config.Levels.Count) return config.Levels[levelId.LevelIndex];
        LogError("FarmController.GetLevelInfoById: farm has no level '{0}'", levelId);
        return null;
    }

    /// <summary>New objects each time.</summary>
    public List<LevelOrder>? GetConfigOrders(LevelId? levelId)
    {
        if (GetLevelInfoById(levelId) is { } level) return level.Orders.ConvertAll(static order => new LevelOrder(order));
        LogError("FarmController.GetOrderInfos: can't get order infos by levelId '{0}' input is invalid", levelId);
        return null;
    }

    /// <summary>The level after this one, on the next farm after a farm's last level. Null after the last of all.</summary>
    public LevelId? FindNextLevel(LevelId? levelId)
    {
        if (!TryGetFarmLevelsConfig(levelId, out FarmLevelsConfig? config)) return null;
        int next = config.Levels.FindIndex(level => level.Index == levelId.LevelIndex) + 1;
        if (next > 0 && next < config.Levels.Count) return new LevelId(levelId.FarmName, config.Levels[next].Index);
        return GetFarm(GetFarmOrder(levelId.FarmName) + 1) is { } farm ? new LevelId(farm.Info.Name, farm.Levels[0].Index) : null;
    }

    public bool IsLastLevel(LevelId? levelId) => CheckLevelId(levelId)
        && GetFarm(_farms.Count - 1) is { } farm && levelId.FarmName == farm.Info.Name && levelId.LevelIndex + 1 == farm.Levels.Count;

    /// <summary>The last level of all. Not valid when the game has no farms.</summary>
    public LevelId GetLastLevelId() => GetFarm(_farms.Count - 1) is { } farm ? new LevelId(farm.Info.Name, farm.Levels.Count - 1) : new LevelId();

    /// <summary>Whether the player reaches <paramref name="a"/> first.</summary>
    public bool IsLevelIdLess(LevelId? a, LevelId? b)
    {
        if (!CheckLevelId(a) || !CheckLevelId(b)) return false;
        return a.FarmName == b.FarmName ? a.LevelIndex < b.LevelIndex : GetFarmOrder(a.FarmName) < GetFarmOrder(b.FarmName);
    }

    /// <summary>The level with this <see cref="LevelId.GlobalIndex"/>. Null past the last of all.</summary>
    public LevelId? FindLevelByGlobalIndex(int globalIndex)
    {
        foreach (Farm farm in _farms.Values)
            if (globalIndex < farm.NextFarmsFirstLevel) return new LevelId(farm.Info.Name, globalIndex - farm.FirstLevel);
        return null;
    }

    /// <summary>The <see cref="LevelId.GlobalIndex"/> of the farm's first level. Null for a farm that there is not.</summary>
    public int? GetFirstGlobalIndex(string farmName) => GetFarm(GetFarmIndexByName(farmName))?.FirstLevel;
}
