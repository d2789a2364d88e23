namespace Tillory.Core.Controller;

/// <summary>Counts how long the player has played.</summary>
public sealed class TimeInGameController(GameState owner) : RecordController<TimeInGameControllerState>(owner)
{
    public override string Name => "time_in_game";
}
