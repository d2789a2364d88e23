using System.Xml;

namespace Tillory.Core.Controller;

/// <summary>What the player has achieved. Some achievements are a matter of a moment, others count up to a number that the config gives.</summary>
public sealed class AchievementsController(
    ISavedGame owner, IConfigsLoader configs, DefsController defs, FarmController farm, LevelController level, ProgressController progress,
    UpgradesDeliveryController upgradesDelivery, BalanceController balance, MetaController town, StrikeEventController strikeEvent)
    : RecordController<AchievementsControllerState>(owner)
{
    private const int ManyTries = 5, ManyTrays = 2;

    private static readonly Dictionary<string, AchievementType> FinishedFarms = new()
    {
        ["America"] = AchievementType.AmericaFinished,
        ["Greece"] = AchievementType.GreeceFinished,
        ["Animal"] = AchievementType.AnimalFinished,
        ["Summit"] = AchievementType.SummitFinished,
        ["Flower"] = AchievementType.FlowerFinished,
        ["Province"] = AchievementType.ProvinceFinished,
    };

    private static readonly FoodAchievement[] Cooked =
    [
        new(AchievementType.SunnyOilProduced, "Sunny", 1, "Oil"),
        new(AchievementType.WindmillFarmCornMealProduced, "WindmillFarm", 5, "CornMeal"),
    ];

    private static readonly FoodAchievement[] Served =
    [
        new(AchievementType.BurgerPlaceBurgersSold, "BurgerPlace", 1, "Burger0", "Burger1", "Burger2"),
        new(AchievementType.LakehouseFishSold, "Lakehouse", 1, "Fish", "Lobster",
            "LobsterCooked", "Mussel", "MusselCooked", "LobsterWithLemon", "MusselWithLemon"),
        new(AchievementType.AutumnCakesSold, "Autumn", 1, "BlueberryCake", "StrawberryCake"),
    ];

    private static readonly FoodAchievement[] Taken = [new(AchievementType.BeachBananasCollected, "Beach", 1, "Banana")];

    private static readonly (string TownObject, AchievementType Type)[] Built =
        [("Bakery", AchievementType.MetaBakeryBuilt), ("BetaMarket", AchievementType.MetaBetaMarketBuilt)];

    private readonly CustomTimer _buildingsTimer = new(1);

    private AchievementsConfig _config = new();

    public override string Name => "achievements";

    /// <summary>Fired with what the player has just achieved. What counts from an older version comes without a word.</summary>
    public EventBus<AchievementType> OnAchieved { get; } = new();

    /// <summary>Is told of everything that the player achieves.</summary>
    public IAchievementService AchievementService { get; private set; } = new DisabledAchievementService();

    /// <summary>Somebody else keeps them too.</summary>
    public bool IsFeatureActive => AchievementService is not DisabledAchievementService;

    private bool IsOn => defs.GetFeature(FeatureNames.Achievements);

    public override void TryRefreshConfig() => _config = configs.GetLatest<AchievementsConfig>() ?? new AchievementsConfig();

    public override void PostLoad()
    {
        AchievementService = IsOn && PlatformAccounts.Steam is { } steam ? new SteamAchievementService(steam) : new DisabledAchievementService();
        CatchUp();
        Listen<LevelStarted>(OnLevelStarted);
        Listen<LevelFinished>(OnLevelFinished);
        Listen<SingleCookingPlaceFoodReady>(OnFoodCooked);
        Listen<FoodApplied>(OnFoodServed);
        Listen<FoodPlaceGroupEmitterFoodTaken>(OnFoodTaken);
        Listen<FarmerHandsAndTraysFull>(OnHandsAndTraysFull);
        Listen<MetaObjectBuildingCompleted>(OnTownObjectBuilt);
        Listen(town.OnProgressBuildingsCountChanged, OnTownGrown);
        Listen(town.OnMetaRestorationObjectStepUnlockShown, OnTownRepaired);
        Listen(upgradesDelivery.OnDeliverySkipped, OnDeliverySkipped);
        Listen(balance.OnSoftAdded, OnSoftAdded);
        Listen(balance.OnSoftSubtracted, OnSoftSpent);
        Listen(strikeEvent.OnEventFinished, OnStrikeEventFinished);
    }

    /// <summary>Nobody tells when a building's time is over.</summary>
    public override void Update()
    {
        if (!_buildingsTimer.DeltaTick()) return;
        foreach ((string townObject, AchievementType type) in Built)
            if (GetAchievementInfo(type) != null && !IsAchievementCompleted(type) && town.HasReady(townObject)) SetAchievement(type);
    }

    public override void Save(XmlElement elem)
    {
        base.Save(elem);
        // The player's game is worth more than the store's copy.
        SafeCallWrapper.Call(AchievementService.SaveStats, nameof(AchievementService));
    }

    public bool IsAchievementCompleted(AchievementType type) => Saved.TryGetAchievementState(type) is { IsCompleted: true };

    public AchievementInfo? GetAchievementInfo(AchievementType type) => _config.GetAchievementInfo(type);

    public void SetAchievement(AchievementType type)
    {
        if (TryComplete(type)) OnAchieved.Fire(type);
    }

    public void AddAchievementProgress(AchievementType type, int amount)
    {
        using UnsaveGroup group = Owner.BeginUnsaveGroup(saveAnyways: false);
        if (TryCount(type, amount)) Owner.Save();
    }

    /// <param name="progress">All that the player has done for it. Never takes anything back.</param>
    public void TryUpdateAchievementProgress(AchievementType type, int progress)
    {
        int more = progress - (Saved.TryGetAchievementState(type)?.Progress ?? 0);
        if (more > 0 && !IsAchievementCompleted(type)) AddAchievementProgress(type, more);
    }

    /// <summary>False when it was before.</summary>
    private bool TryComplete(AchievementType type)
    {
        if (!IsOn || FindInfo(type, nameof(SetAchievement)) is not { } info) return false;
        // Also what it missed before.
        AchievementService.SetAchievement(info);
        if (Saved.GetOrCreateAchievementState(type) is not { IsCompleted: false } state) return false;
        state.IsCompleted = true;
        Owner.Save();
        return true;
    }

    private AchievementInfo? FindInfo(AchievementType type, string caller)
    {
        AchievementInfo? info = GetAchievementInfo(type);
        if (info == null)
            Log.TraceErrorFormat(FarmLogTag.Achievements, "AchievementsController.{0}: achievementInfo is null for achievementType '{1}'",
                caller, type.ConvertToString());
        return info;
    }

    /// <summary>Whoever has left a farm behind in an older version has achieved what there was to achieve on it.</summary>
    private void CatchUp()
    {
        if (!IsOn || Owner.IsFirstSession) return;
        using UnsaveGroup group = Owner.BeginUnsaveGroup(saveAnyways: false);
        foreach ((string farmName, AchievementType type) in FinishedFarms) CompleteIfFinished(farmName, type);
        foreach (FoodAchievement food in Cooked.Concat(Served).Concat(Taken)) CompleteIfFinished(food.FarmName, food.Type);
        if (town.IsMetaRestorationObjectName(MetaController.MainHouse) && town.IsAllRestorationObjectStepUnlocksShown(MetaController.MainHouse))
            TryComplete(AchievementType.MetaMainHouseFullyRestored);

        void CompleteIfFinished(string farmName, AchievementType type)
        {
            if (IsFarmFinished(farmName)) TryComplete(type);
        }
    }

    private bool IsFarmFinished(string farmName)
    {
        int order = farm.GetFarmOrder(farmName);
        return order >= 0 && (progress.IsLastRegularLevelWon || order < farm.GetFarmOrder(progress.NextRegularLevelId.FarmName));
    }

    private void OnLevelStarted(LevelStarted started)
    {
        if (started.CurLevelId.IsStrikeEvent) SetAchievement(AchievementType.StrikeEventLevelStarted);
    }

    private void OnLevelFinished(LevelFinished finished)
    {
        if (!finished.LevelWon) return;
        using UnsaveGroup group = Owner.BeginUnsaveGroup(saveAnyways: false);
        if (Used(BoosterType.Shield) && Used(BoosterType.Zen)) SetAchievement(AchievementType.LevelCompletedWithAllPreLevelBoosters);
        if (finished.LevelTries >= ManyTries && !finished.LevelId.IsStrikeEvent) SetAchievement(AchievementType.LevelCompletedWith5Attempts);
        string farmName = finished.LevelId.FarmName;
        if (finished.LevelId.IsRegular && FinishedFarms.TryGetValue(farmName, out AchievementType type) && IsFarmFinished(farmName)) SetAchievement(type);

        bool Used(BoosterType type) => finished.UsedPreLevelBoosters.Any(booster => booster.BoosterType == type);
    }

    private void OnFoodCooked(SingleCookingPlaceFoodReady cooked) => Count(Cooked, cooked.FoodName);

    private void OnFoodServed(FoodApplied served) => Count(Served, served.FoodName);

    private void OnFoodTaken(FoodPlaceGroupEmitterFoodTaken taken) => Count(Taken, taken.FoodName);

    /// <summary>Saved with the end of the level: the player would feel a save in the middle of it.</summary>
    private void Count(FoodAchievement[] achievements, string foodName)
    {
        foreach (FoodAchievement food in achievements)
            if (food.FarmName == level.CurLevelId?.FarmName && food.FoodNames.Contains(foodName)) TryCount(food.Type, food.Step);
    }

    private bool TryCount(AchievementType type, int amount)
    {
        if (!IsOn || FindInfo(type, nameof(AddAchievementProgress)) is not { } info) return false;
        if (Saved.GetOrCreateAchievementState(type) is not { IsCompleted: false } state) return false;
        state.Progress += amount;
        AchievementService.AddStat(info, amount);
        if (state.Progress >= info.TargetValue) SetAchievement(type);
        return true;
    }

    private void OnHandsAndTraysFull(FarmerHandsAndTraysFull full)
    {
        if (full.Trays >= ManyTrays) SetAchievement(AchievementType.FarmerHandsAndTraysFull);
    }

    private void OnTownObjectBuilt(MetaObjectBuildingCompleted built)
    {
        foreach ((string townObject, AchievementType type) in Built)
            if (built.MetaObjectType == townObject) SetAchievement(type);
    }

    private void OnTownGrown(int buildings) => TryUpdateAchievementProgress(AchievementType.MetaBuildingsBuilt, buildings);

    private void OnTownRepaired(MetaRestorationStep step)
    {
        if (step.ObjectName == MetaController.MainHouse && town.IsAllRestorationObjectStepUnlocksShown(step.ObjectName))
            SetAchievement(AchievementType.MetaMainHouseFullyRestored);
    }

    private void OnDeliverySkipped() => AddAchievementProgress(AchievementType.UpgradeDeliveriesSpedUp, 1);

    private void OnSoftAdded(SoftAdded added) => AddAchievementProgress(AchievementType.SoftCollected, added.AddedSoft);

    private void OnSoftSpent(SoftSubtracted spent) => AddAchievementProgress(AchievementType.SoftSpent, spent.SubtractedSoft);

    private void OnStrikeEventFinished(StrikeEventFinishReason reason)
    {
        if (reason == StrikeEventFinishReason.Win) SetAchievement(AchievementType.StrikeEventCompleted);
    }
}
