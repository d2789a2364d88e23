/*
 * Ties AchievementsControllerState to the owning game state as a record named "achievements"; the
 * class adds only that name to what RecordController does.
 */
using QN.Configs;

namespace Tillory.Core.Controller;

/// <summary>What the player has achieved.</summary>
public sealed class AchievementsController(
    GameState owner, IConfigsLoader configs, DefsController defs, FarmController farm, LevelController level, ProgressController progress,
    UpgradesDeliveryController upgradesDelivery, BalanceController balance, MetaController meta, StrikeEventController strikeEvent)
    : RecordController<AchievementsControllerState>(owner)
{
    public override string Name => "achievements";
}
