/*
 * Ties the list of pending deliveries to the record named "delivery" through the base class, which
 * receives the owning game state.
 */
namespace Tillory.Core.Controller;

/// <summary>Upgrades on their way to the kitchen.</summary>
public sealed class UpgradesDeliveryController(
    GameState owner, DefsController defs, ProgressController progress, UpgradesController upgrades, TimeController time,
    AnalyticsController analytics)
    : RecordController<UpgradesDeliveryControllerState>(owner)
{
    public override string Name => "delivery";
}
