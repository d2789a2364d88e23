namespace Tillory.Analytics;

/// <summary>The player took a building out of the town.</summary>
public sealed class MetaBuildingStored(string buildingType) : IAnalyticsEvent
{
    public string EventName => "building_demolition";

    public Dictionary<string, object?>? EventProperties { get; } = new Dictionary<string, object?> { ["type"] = buildingType };
}
