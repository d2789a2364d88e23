namespace Tillory.Core.Controller;

/// <summary>Makes up for what an update of the game changed.</summary>
public sealed class UpdateController(GameState owner, DefsController defs) : RecordController<UpdateControllerState>(owner)
{
    public override string Name => "update";
}
