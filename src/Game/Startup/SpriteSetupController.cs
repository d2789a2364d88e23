namespace Tillory.Core.Controller;

/// <summary>Finds the sprites that configs name.</summary>
public sealed class SpriteSetupController(GameState owner, DefsController defs, FarmController farm, ProgressController progress, DialogController dialog)
    : BaseStateController(owner)
{
    public override string Name => "sprites";

    public override void Reset() { }
}
