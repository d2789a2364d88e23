using Tillory.Core.Controller.Ads;

namespace Tillory.Core.Controller;

/// <summary>Asks the player to rate the game.</summary>
public sealed class RateMeController(GameState owner, DefsController defs, FarmController farm, ProgressController progress, AdvertisementController advertisement)
    : RecordController<RateMeControllerState>(owner)
{
    public override string Name => "rate_me";

    /// <summary>The page on which the player can rate the game.</summary>
    public string RateUrl => defs.StoreUrl;

    /// <summary>It is time to ask.</summary>
    public bool TryStartShow() => false;

    /// <summary>The player was asked.</summary>
    public void SetShown() { }

    /// <summary>The player is not asked again.</summary>
    public void SetStopped() { }
}
