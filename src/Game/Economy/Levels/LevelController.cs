using Tillory.Core.Controller.Ads;

namespace Tillory.Core.Controller;

/// <summary>Starts and ends levels.</summary>
public sealed class LevelController(GameState owner, BoostersController boosters, ProgressController progress, AdvertisementController advertisement)
    : BaseStateController(owner)
{
    public override string Name => "level";

    /// <summary>The level that is played, or about to be.</summary>
    public LevelId? CurLevelId { get; private set; }

    public override void Reset() => CurLevelId = null;
}
