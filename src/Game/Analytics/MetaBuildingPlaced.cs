namespace Tillory.Analytics;

/// <summary>The player put a building into the town: one just bought, or one from the storage.</summary>
public sealed class MetaBuildingPlaced(string buildingType, bool isNew) : IAnalyticsEvent
{
    public string EventName => "new_building";

    public Dictionary<string, object?>? EventProperties { get; } = new Dictionary<string, object?>
    {
        ["type"] = buildingType,
        ["source"] = isNew ? "purchase" : "storage",
    };
}
