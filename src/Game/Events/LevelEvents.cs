namespace Tillory.Events;

/// <summary>The level is open, and its goals are about to be shown.</summary>
public readonly record struct PreLevelStarted(LevelId CurLevelId);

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

public readonly record struct FarmerHandFreed;

/// <summary>Food was taken where it lies ready without cooking.</summary>
public readonly record struct FoodPlaceGroupEmitterFoodTaken(string FoodName);

public readonly record struct FoodTableTrayFoodPut(string BaseFoodName);

public readonly record struct SingleCookingPlaceFoodReady(string FoodName);
