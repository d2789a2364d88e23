namespace Tillory.Analytics;

// The town.

/// <summary>The player put a building into the town: one just bought, or one from the storage.</summary>
public sealed class MetaBuildingPlaced(string buildingType, bool isNew)
    : AnalyticsEvent("new_building", ("type", buildingType), ("source", isNew ? "purchase" : "storage"));

/// <summary>The player took a building out of the town.</summary>
public sealed class MetaBuildingStored(string buildingType) : AnalyticsEvent("building_demolition", ("type", buildingType));

/// <summary>The player has paid for a step of a building's restoration.</summary>
public sealed class MetaRestorationObjectStepUnlockShown(string stepName) : AnalyticsEvent("building_renovation", ("type", stepName));
