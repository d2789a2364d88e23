using System.Diagnostics.CodeAnalysis;

namespace Tillory.Core.Controller;

/// <summary>Knows the farms and their levels, kitchens and foods. To ask for one that there is not gives a line in the log and an empty answer.</summary>
public sealed partial class FarmController(ISavedGame owner, IConfigsLoader configs, DefsController defs) : BaseStateController(owner)
{
    /// <summary>Stands for the next farm when there is none.</summary>
    public const string NoFarmName = "_NoFarm";

    /// <summary>In the order in which the player reaches them.</summary>
    private readonly OrderedDictionary<string, Farm> _farms = [];

    public override string Name => "farm";

    /// <summary>Null when the game has no farms.</summary>
    public FarmInfo? FirstFarm
    {
        get
        {
            if (_farms.Count == 0) TryRefreshConfig();
            return TryGetFarmInfoByIndex(0);
        }
    }

    public override void Reset()
    {
        _farms.Clear();
        LevelId.FirstIndexOf = GetFirstGlobalIndex;
    }

    public override void TryRefreshConfig()
    {
        _farms.Clear();
        foreach (MetaFarmInfo farm in defs.Farms) Load(farm);
    }

    /// <summary>A farm's place among all farms, counted from 0. -1 for one that there is not, which is no error here.</summary>
    public int GetFarmOrder(string farmName) => _farms.IndexOf(farmName);

    /// <summary>As <see cref="GetFarmOrder"/>, where the farm ought to be there.</summary>
    public int GetFarmIndexByName(string farmName)
    {
        int order = GetFarmOrder(farmName);
        if (order < 0) LogError("FarmController.GetFarmIndexByName: can't find farm by name '{0}'", farmName);
        return order;
    }

    public List<string> GetOrderedFarmNames() => [.. _farms.Keys];

    /// <summary>Null past the last farm, which is no error here.</summary>
    public FarmInfo? TryGetFarmInfoByIndex(int order) => GetFarm(order)?.Info;

    public FarmInfo? GetFarmInfoByIndex(int order)
    {
        FarmInfo? info = TryGetFarmInfoByIndex(order);
        if (info == null) LogError("FarmController.GetFarmInfoByIndex: invalid farm index '{0}'", order);
        return info;
    }

    public FarmInfo? GetFarmInfoByName(string farmName)
    {
        if (_farms.TryGetValue(farmName, out Farm? farm)) return farm.Info;
        if (farmName.Length == 0) LogError("FarmController.GetFarmByName: farm name is null");
        else LogError("FarmController.GetFarmByName: can't get farm info by name '{0}' : farm not found", farmName);
        return null;
    }

    public FarmConfig? GetFarmConfigByOrder(int order)
    {
        FarmConfig? config = GetFarm(order)?.Config;
        if (config == null) LogError("FarmController.GetFarmConfigByOrder: invalid farm order '{0}'", order);
        return config;
    }

    public FarmLevelsConfig? GetFarmLevelsConfigByOrder(int order)
    {
        FarmLevelsConfig? config = GetFarm(order)?.LevelsConfig;
        if (config == null) LogError("FarmController.GetFarmLevelsConfigByOrder: invalid farm order '{0}'", order);
        return config;
    }

    public bool TryGetFarmConfig(string farmName, [NotNullWhen(true)] out FarmConfig? config)
    {
        config = _farms.GetValueOrDefault(farmName)?.Config;
        if (config == null) LogError("FarmController.TryGetFarmConfig: farm '{0}' not found", farmName);
        return config != null;
    }

    public bool TryGetFarmLevelsConfig(string farmName, [NotNullWhen(true)] out FarmLevelsConfig? config)
    {
        config = _farms.GetValueOrDefault(farmName)?.LevelsConfig;
        if (config == null) LogError("FarmController.TryGetFarmLevelsConfig: farm '{0}' not found", farmName);
        return config != null;
    }

    /// <summary>Null after the last farm.</summary>
    public FarmInfo? FindNextFarmInfo(string farmName)
    {
        if (farmName.Length == 0) LogError("FarmController.FindNextFarmInfo: farmName is null or empty");
        int order = GetFarmOrder(farmName);
        return order < 0 ? null : TryGetFarmInfoByIndex(order + 1);
    }

    /// <inheritdoc cref="FindNextFarmInfo"/>
    public string? FindNextFarmName(string farmName) => FindNextFarmInfo(farmName)?.Name;

    private static void LogError([StringSyntax(StringSyntaxAttribute.CompositeFormat)] string format, params ReadOnlySpan<object?> arguments) =>
        Log.TraceErrorFormat(FarmLogTag.State, format, arguments);

    private Farm? GetFarm(int order) => order >= 0 && order < _farms.Count ? _farms.GetAt(order).Value : null;

    /// <summary>A farm that cannot be played is left out, and the others move up.</summary>
    private void Load(MetaFarmInfo farm)
    {
        var config = configs.GetLatest<FarmConfig>(static config => config.Info.Foods.Count > 0, farm.Name);
        var levels = configs.GetLatest<FarmLevelsConfig>(static config => config.Levels.Count > 0, farm.Name);
        if (config == null || levels is not { Levels.Count: > 0 })
        {
            LogError("Couldn't load farm configs for farm '{0}', has FarmConfig: '{1}', has FarmLevelsConfig: '{2}'",
                farm.Name, config != null, levels is { Levels.Count: > 0 });
            return;
        }
        config.Info.Index = farm.Index;
        int firstLevel = _farms.Count == 0 ? 0 : _farms.GetAt(_farms.Count - 1).Value.NextFarmsFirstLevel;
        if (!_farms.TryAdd(farm.Name, new Farm(config, levels, firstLevel))) LogError("Farm '{0}' is listed twice", farm.Name);
    }

    /// <param name="FirstLevel">The number of the first level among those of all farms.</param>
    private sealed record Farm(FarmConfig Config, FarmLevelsConfig LevelsConfig, int FirstLevel)
    {
        public FarmInfo Info => Config.Info;
        public List<LevelInfo> Levels => LevelsConfig.Levels;
        public int NextFarmsFirstLevel => FirstLevel + Levels.Count;

        /// <summary>Asked for all the time while a level runs.</summary>
        public Dictionary<string, FoodInfo> Foods { get; } = Config.Info.Foods.DistinctBy(static food => food.Name).ToDictionary(static food => food.Name);
    }
}
