/*
 * Keeps the running starter pack in the save; StartNoLaterThan pulls its dates back to now when
 * they lie in the future.
 */
namespace Tillory.Core.Controller.State;

/// <summary>The starter pack that the player may buy now.</summary>
public sealed class ActiveStarterPackState : XmlNodeSerializable<ActiveStarterPackState>
{
    [Saved("name")] public string Name { get; init; } = "";
    [Saved("bought_product_ids", Item = "id")] public List<string> BoughtProductIds { get; init; } = [];
    [Saved("start")] public DateTime StartTime { get; set; }
    [Saved("last_show")] public DateTime LastShowTime { get; set; }

    /// <inheritdoc cref="ActiveSaleState.StartNoLaterThan"/>
    public void StartNoLaterThan(DateTime now)
    {
        // No end is stored here, so unlike with a sale only these two dates have to move.
        if (StartTime > now) StartTime = now;
        if (LastShowTime > now) LastShowTime = now;
    }
}
