namespace Tillory.Core.Controller;

/// <summary>Decides whether the cat drops in.</summary>
public sealed class FarmCatController(GameState owner, FarmController farm, ProgressController progress) : RecordController<FarmCatControllerState>(owner)
{
    public override string Name => "farm_cat";
}
