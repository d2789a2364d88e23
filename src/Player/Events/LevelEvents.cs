namespace Tillory.Events;

/// <summary>The level is open, and its goals are about to be shown.</summary>
public readonly record struct PreLevelStarted(LevelId CurLevelId);

/// <summary>The goals were shown, and customers are coming.</summary>
public readonly record struct LevelStarted(LevelId CurLevelId);

/// <summary>The level has its result, and the player's progress knows it.</summary>
/// <param name="Preemptively">The player left before the end.</param>
/// <param name="LimitLossReason">The limit that lost the level, if one did.</param>
public readonly record struct LevelFinished(
    LevelId LevelId, int Score, IReadOnlyList<ActiveLevelBooster> UsedPreLevelBoosters, int LevelTries, bool LevelWon, bool Preemptively,
    LevelLimitType LimitLossReason);

/// <summary>A booster was switched on or off, in the level or in a window before it.</summary>
public readonly record struct BoosterActiveChanged(BoosterType BoosterType, bool IsActive);

public readonly record struct WindowBoosterButtonClicked(BoosterType BoosterType);

public readonly record struct BoostersHelpScreenShown;

public readonly record struct BoostersHelpScreenHidden;

/// <summary>The level was lost and goes on.</summary>
/// <param name="LimitLossReason">The limit that had lost it.</param>
public readonly record struct LoseBoosterUsed(LevelLimitType LimitLossReason);

public readonly record struct PaidLoseBoosterUsed(int SoftSpent);

/// <summary>Nobody else comes to this level.</summary>
public readonly record struct LastVisitorLeft;

/// <summary>A customer got a dish and has paid for it.</summary>
public readonly record struct FoodApplied(Component Visitor, string FoodName, int FoodPrice, int Tips);

/// <summary>What a customer has paid is in the bar over the kitchen, for the player to see.</summary>
public readonly record struct CoinsLanded;

public readonly record struct FarmerFoodTaken(FarmerHandType HandType, string FoodName, FoodStage FoodStage);

public readonly record struct FarmerHandFreed;

/// <summary>The farmer has both hands full, and none of the level's trays is free.</summary>
public readonly record struct FarmerHandsAndTraysFull(int Trays);

/// <summary>Food was taken where it lies ready without cooking.</summary>
public readonly record struct FoodPlaceGroupEmitterFoodTaken(string FoodName);

public readonly record struct FoodTableTrayFoodPut(string BaseFoodName);

public readonly record struct FoodTrashed(string FoodName, FoodStage FoodStage);

public readonly record struct SingleCookingPlaceFoodReady(string FoodName);
