namespace Tillory.Events;

/// <summary>The player began or ended building, moving or selling.</summary>
public readonly record struct MetaBuildManagerCurModeChanged;

/// <summary>The object in the player's hand was put down.</summary>
/// <param name="HasOverlap">It stands on others and cannot stay there.</param>
public readonly record struct MetaObjectPlacerSelectedObjectPlaced(bool HasOverlap);

public readonly record struct MetaObjectBuildingCompleted(string MetaObjectType);

/// <summary>A building was finished at once, for coins.</summary>
public readonly record struct MetaBuildingSoftSkipped;

public readonly record struct MetaProductionUiShown;

public readonly record struct MetaBarnCollectiblesShown;

public readonly record struct MetaMarketRewardCollected;

public readonly record struct MetaRestorationUnlockAnimationStarted(string RestorationObjectName, string RestorationObjectStepName);

public readonly record struct MetaRestorationUnlockAnimationFinished(string RestorationObjectName, string RestorationObjectStepName);
