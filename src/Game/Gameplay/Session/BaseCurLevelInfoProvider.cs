using System.Diagnostics.CodeAnalysis;

namespace Tillory.Behaviour.Gameplay;

/// <summary>
/// Knows everything about the level that is played and about its kitchen. The kinds of levels differ in where their customers and machines come from.
/// </summary>
public abstract partial class BaseCurLevelInfoProvider : ICurLevelInfoProvider
{
    private readonly Dictionary<string, AliasInfo?> _aliases = [];
    private readonly Dictionary<string, int> _foodPrices = [];

    /// <param name="firstSpawn">Until the first customer comes. Zero for the level's own interval.</param>
    protected BaseCurLevelInfoProvider(GameState state, LevelId levelId, LevelInfo level, TimeDelta firstSpawn)
    {
        State = state;
        LevelId = levelId;
        CurLevelInfo = level;
        LevelParameters = new LevelParameters(level.TargetInfo.Type, level.TargetInfo.Count, level.Type, level.Limits)
        {
            LevelTime = level.Time,
            LevelVisitors = level.Visitors < 1 ? level.Orders.Count : level.Visitors,
            VisitorFirstSpawn = firstSpawn.IsZero ? level.Spawn : firstSpawn,
            VisitorSpawn = level.Spawn,
            VisitorQuietSpawn = level.QuietSpawn,
            VisitorWait = level.Wait,
            ComboCooldown = state.DefsController.ComboCooldown.Sec,
        };
    }

    public LevelId LevelId { get; }
    public LevelInfo CurLevelInfo { get; }
    public LevelParameters LevelParameters { get; }

    public string FarmName => LevelId.FarmName;
    public bool IsLastOfFarm => LevelId.IsRegular && LevelId.LevelIndex + 1 == Farms.GetTotalFarmLevels(FarmName);
    public LevelDifficultyGrade DifficultyGrade => LevelId.IsRegular ? CurLevelInfo.DifficultyGrade : LevelDifficultyGrade.Normal;
    public LevelType LevelType => LevelParameters.LevelType;
    public LevelTarget LevelTargetType => LevelParameters.LevelTargetType;
    public int LevelTargetCount => LevelParameters.LevelTargetCount;
    public IReadOnlyList<LevelLimitType> LevelLimits => LevelParameters.LevelLimits;

    /// <summary>Nobody new comes while so little of the level's time is left.</summary>
    public TimeDelta SpawnBlockTime => Farms.TryGetFarmConfig(FarmName, out FarmConfig? farm) ? farm.Info.CommonInfo.SpawnBlockTime : TimeDelta.Zero;

    public TimeDelta FarmCatWaitTime => Farms.GetFarmCatWaitTime(FarmName);

    /// <summary>The share of their patience that customers get back with each dish.</summary>
    public float VisitorServeAdd => Defs.CommonServeAdd;

    /// <summary>Customers with less patience give no tips.</summary>
    public float TipsTimerLowValue => Defs.TipsTimerLowValue;

    /// <summary>The largest tip, as a share of what the customer's dishes cost.</summary>
    public float TipsMaxSize => Defs.TipsMaxSize;

    public float FarmerMovingSpeed => Defs.FarmerMovingSpeed;
    public int MaxFarmerOrders => Defs.MaxFarmerOrders;

    /// <summary>How long machines work when a booster hurries them.</summary>
    public TimeDelta InstantCookingMachineTime => Defs.InstantCookingMachineTime;

    /// <summary>Pictures that all screens share.</summary>
    public virtual SharedSpriteSetup SharedSpriteSetup => State.SpriteSetupController.SharedSpriteSetup!;

    /// <summary>The looks of the customers that may come.</summary>
    public virtual IReadOnlyList<string> GetVisitorIds() => Farms.GetVisitors(FarmName) ?? [];

    protected GameState State { get; }
    protected DefsController Defs => State.DefsController;
    protected FarmController Farms => State.FarmController;

    /// <summary>-1 while the upgrade is locked.</summary>
    public abstract int GetCurUpgradeLevel(string upgradeName);

    /// <summary>What the customers want, in their order. The list is the caller's.</summary>
    public virtual List<LevelOrder> GetConfigOrders() => [.. CurLevelInfo.Orders.Select(static order => new LevelOrder(order))];

    /// <summary>Money for winning a level that is harder than others.</summary>
    public int DifficultyReward => DifficultyGrade switch
    {
        LevelDifficultyGrade.Superhard => Defs.SuperHardLevelWinSoftReward,
        LevelDifficultyGrade.Hard => Defs.HardLevelWinSoftReward,
        _ => 0,
    };

    /// <summary>For winning the level with so many points.</summary>
    public RewardInfo GetLevelReward(int levelPoints)
    {
        RewardInfo reward = CurLevelInfo.LevelRewardInfo.Clone();
        // Materials are for the town.
        if (!Defs.GetFeature(FeatureNames.Meta)) reward.Collectibles.Clear();
        if (Defs.GetFeature(FeatureNames.LevelWinSoftReward)) reward.Soft += levelPoints;
        reward.Soft += DifficultyReward;
        return reward;
    }

    /// <summary>For winning the last level of a farm. Empty for every other one.</summary>
    public RewardInfo GetFarmReward() => (IsLastOfFarm ? Farms.GetFarmFinishReward(FarmName) : null) ?? new RewardInfo();

    /// <summary>Suns for winning an endless level.</summary>
    public int GetLevelSuns()
    {
        if (LevelId.IsEndless) return Defs.EndlessConfig?.CommonInfo.SunsPerLevel ?? 0;
        Log.TraceError(FarmLogTag.Gameplay, "BaseCurLevelInfoProvider.GetLevelSuns: not endless");
        return 0;
    }

    public UpgradeInfo? GetUpgradeInfo(string upgradeName) => Farms.TryGetUpgradeInfo(FarmName, upgradeName, out UpgradeInfo? upgrade) ? upgrade : null;

    public IReadOnlyList<UpgradeInfo> GetUpgradeInfos() => Farms.GetUpgradeInfos(FarmName) ?? [];

    /// <summary>None while the upgrade is locked.</summary>
    public UpgradeLevelInfo? GetCurUpgradeLevelInfo(string upgradeName) => GetUpgradeLevelInfo(upgradeName, GetCurUpgradeLevel(upgradeName));

    public UpgradeLevelInfo? GetUpgradeLevelInfo(string upgradeName, int level) => GetUpgradeInfo(upgradeName)?.Levels.GetAtOrDefault(level);

    public bool IsUpgradeUnlocked(string upgradeName) => GetCurUpgradeLevel(upgradeName) >= 0;

    /// <summary>None for a food that this farm does not have.</summary>
    public FoodInfo? GetFoodInfo(string foodName) => foodName.Length > 0 && Farms.TryGetFoodInfo(FarmName, foodName, out FoodInfo? food) ? food : null;

    /// <summary>What can be cooked from a food, in the order of the farm's config.</summary>
    public IReadOnlyList<FoodInfo> GetFoodInfosByCookingItem(string cookingItem) =>
        cookingItem.Length > 0 && Farms.TryGetFoodInfosByCookingItem(cookingItem, FarmName, out List<FoodInfo> foods) ? foods : [];

    /// <summary>A food without upgrades of its own is as good as the food it is made from. -1 while it is locked.</summary>
    public int GetCurFoodLevel(string foodName)
    {
        for (FoodInfo? food = GetFoodInfo(foodName); food != null; food = GetFoodInfo(food.BaseFoodName))
        {
            string upgrade = UpgradeOf(food);
            if (food.BaseFoodName.Length == 0 || GetUpgradeInfo(upgrade) is { Levels.Count: > 0 }) return GetCurUpgradeLevel(upgrade);
        }
        return -1;
    }

    /// <summary>How often a food has become better, whatever else its upgrades did. -1 for one that has none.</summary>
    public int GetFoodQualityLevel(string foodName)
    {
        if (GetFoodInfo(foodName) is not { } food || GetUpgradeInfo(UpgradeOf(food)) is not { } upgrade) return -1;
        return MachineUpgradeHelper.GetQualityLevel(upgrade, GetCurUpgradeLevel(upgrade.Name));
    }

    /// <summary>What a customer pays for a food or dish; -1 while it is locked.</summary>
    public int GetFoodPrice(string name)
    {
        if (!TryGetAliasInfo(name, out AliasInfo? alias)) return GetRawFoodPrice(name);
        int price = GetRawFoodPrice(alias.BaseFood);
        return price < 0 ? -1 : price + alias.Additives.Sum(GetRawFoodPrice);
    }

    public IReadOnlyList<AliasInfo> GetAliasInfos() => Farms.GetAliasInfos(FarmName) ?? [];

    public bool IsAlias(string name) => TryGetAliasInfo(name, out _);

    public bool TryGetAliasInfo(string name, [NotNullWhen(true)] out AliasInfo? alias)
    {
        if (!_aliases.TryGetValue(name, out alias)) _aliases[name] = alias = GetAliasInfos().FirstOrDefault(info => info.Name == name);
        return alias != null;
    }

    public AliasInfo? GetAliasInfo(string name)
    {
        if (!TryGetAliasInfo(name, out AliasInfo? alias)) Log.TraceErrorFormat(FarmLogTag.Gameplay, "No alias info for '{0}'", name);
        return alias;
    }

    private static string UpgradeOf(FoodInfo food) => food.Upgrade.Length > 0 ? food.Upgrade : food.Name;

    private int GetRawFoodPrice(string foodName)
    {
        if (!_foodPrices.TryGetValue(foodName, out int price)) _foodPrices[foodName] = price = CountRawFoodPrice(foodName);
        return price;
    }

    private int CountRawFoodPrice(string foodName)
    {
        if (GetFoodInfo(foodName) is not { } food) return -1;
        int level = GetCurFoodLevel(foodName);
        if (level < 0)
        {
            Log.TraceErrorFormat(FarmLogTag.Gameplay, "Food '{0}' isn't unlocked yet", foodName);
            return -1;
        }
        int price = food.BaseFoodName.Length > 0 ? GetRawFoodPrice(food.BaseFoodName) : 0;
        foreach (string upgrade in food.AdditionalPriceUpgrades.Split(',', StringSplitOptions.RemoveEmptyEntries | StringSplitOptions.TrimEntries))
            price += GetCurUpgradeLevelInfo(upgrade)?.FoodPrice ?? 0;
        if (GetUpgradeInfo(UpgradeOf(food)) is not { } own) return price;
        return price + (own.Levels.Count > 0 ? own.Levels[Math.Min(level, own.Levels.Count - 1)].FoodPrice : own.DefaultFoodPrice);
    }
}
