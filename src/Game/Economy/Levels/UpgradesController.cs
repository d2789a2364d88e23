/*
 * Ties the saved upgrade state to the record named "upgrades" through the base class, which
 * receives the owning game state.
 */
namespace Tillory.Core.Controller;

/// <summary>The player's upgrades of the kitchens.</summary>
public sealed class UpgradesController(GameState owner, FarmController farm, ProgressController progress, DefsController defs) : RecordController<UpgradesControllerState>(owner)
{
    public override string Name => "upgrades";

    public bool IsUpgradesShopUnlocked(LevelId levelId) => false;
}
