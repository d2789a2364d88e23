namespace Tillory.Core.Controller;

/// <summary>The clock of the game, which every timer reads.</summary>
public sealed class TimeController(GameState owner) : RecordController<TimeControllerState>(owner)
{
    public override string Name => "time";

    /// <summary>There is a time to go by.</summary>
    public bool IsAvailable => true;

    /// <summary>The time of the game, with all fractions.</summary>
    public DateTime InterpolatedTime => DateTime.UtcNow;
}
