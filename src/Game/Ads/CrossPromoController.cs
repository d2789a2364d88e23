namespace Tillory.Core.Controller;

/// <summary>Shows our other games.</summary>
public sealed class CrossPromoController(GameState owner, DefsController defs, TimeController time, ProgressController progress) : RecordController<CrossPromoControllerState>(owner)
{
    public override string Name => "cross_promo";
}
