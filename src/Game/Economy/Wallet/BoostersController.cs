/*
 * Ties the booster state to the record name "boosters" and hands the owning game state to the base
 * controller, through which the saved record is kept.
 */
using QN.Utils;

namespace Tillory.Core.Controller;

/// <summary>The player's boosters.</summary>
public sealed class BoostersController(
    GameState owner, TimeController time, DefsController defs, FarmController farm, ProgressController progress, UpgradesController upgrades)
    : RecordController<BoostersControllerState>(owner)
{
    public override string Name => "boosters";

    public void AddBooster(BoosterType type, int amount, string source) { }

    public void AddUnlimitedBooster(BoosterType type, TimeDelta time, string source) { }
}
