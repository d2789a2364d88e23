namespace Tillory.Core.Controller;

/// <summary>Remembers which tutorials the player has done.</summary>
public sealed class TutorialController(GameState owner, DefsController defs, BoostersController boosters, UpgradesController upgrades)
    : RecordController<TutorialControllerState>(owner)
{
    public override string Name => "tutorials";
}
