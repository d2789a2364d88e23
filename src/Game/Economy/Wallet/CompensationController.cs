namespace Tillory.Core.Controller;

/// <summary>Rewards that make up for a mistake of ours.</summary>
public sealed class CompensationController(GameState owner) : RecordController<CompensationControllerState>(owner)
{
    public override string Name => "compensations";
}
