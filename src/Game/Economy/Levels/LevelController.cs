using Tillory.Core.Controller.Ads;

namespace Tillory.Core.Controller;

/// <summary>Starts and ends levels.</summary>
public sealed class LevelController(GameState owner, BoostersController boosters, ProgressController progress, AdvertisementController advertisement)
    : BaseStateController(owner)
{
    public override string Name => "level";

    public override void Reset() { }
}
