namespace Tillory.Events;

// A source says what something was given or spent for. Analytics count by it.

public readonly record struct BalanceChanged(int Soft);

public readonly record struct SoftAdded(int AddedSoft, string Source);

public readonly record struct SoftSubtracted(int SubtractedSoft, string Source);

/// <param name="AddedLives">As many as were to be added. Fewer may have found room.</param>
public readonly record struct LivesAdded(int AddedLives, string Source);

public readonly record struct UnlimitedLivesAdded(TimeDelta AddedUnlimitedLives, string Source);

public readonly record struct BoosterAmountChanged(BoosterType BoosterType, int BoosterAmount);

public readonly record struct BoosterAdded(BoosterType BoosterType, int Count, string Source);

/// <summary>A time in which the player may use a booster without end has begun, grown or ended.</summary>
public readonly record struct UnlimitedBoosterActiveChanged(BoosterType BoosterType, bool IsActive);

public readonly record struct UnlimitedBoosterAdded(BoosterType BoosterType, int TimeAddedMinutes, string Source);

public readonly record struct CollectibleAmountChanged(CollectibleType CollectibleType, int Amount);
