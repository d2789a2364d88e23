using Tillory.Core.Controller.Ads;

namespace Tillory.Core.Controller;

/// <summary>Asks the player to rate the game.</summary>
public sealed class RateMeController(GameState owner, DefsController defs, FarmController farm, ProgressController progress, AdvertisementController advertisement)
    : RecordController<RateMeControllerState>(owner)
{
    public override string Name => "rate_me";
}
