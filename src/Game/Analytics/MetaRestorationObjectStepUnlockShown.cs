namespace Tillory.Analytics;

/// <summary>The player sees that a step of a building's restoration is open now.</summary>
public sealed class MetaRestorationObjectStepUnlockShown(string stepName) : IAnalyticsEvent
{
    public string EventName => "building_renovation";

    public Dictionary<string, object?>? EventProperties { get; } = new Dictionary<string, object?> { ["type"] = stepName };
}
