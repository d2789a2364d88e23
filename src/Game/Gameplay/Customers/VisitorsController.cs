/*
 * Gives the game state a controller named "visitors" that holds no progress of its own, so
 * resetting it changes nothing.
 */
namespace Tillory.Core.Controller;

/// <summary>Decides who comes to eat.</summary>
public sealed class VisitorsController(GameState owner, FarmController farm, LevelController level, StrikeEventController strikeEvent) : BaseStateController(owner)
{
    public override string Name => "visitors";

    public override void Reset() { }
}
