namespace Tillory.Core.Controller;

/// <summary>Counts how long the player has played, in steps.</summary>
public sealed class TimeInGameController(ISavedGame owner) : RecordController<TimeInGameControllerState>(owner)
{
    private const float TimeAddInterval = 10;

    private readonly CustomTimer _timer = new(TimeAddInterval);

    public override string Name => "time_in_game";

    /// <summary>Seconds. Reaches the disk with the next save.</summary>
    public float TotalTimeInGame => Saved.TotalTimeInGame;

    public override void Reset()
    {
        base.Reset();
        _timer.Reset();
    }

    public override void Update()
    {
        if (_timer.DeltaTick()) Saved.TotalTimeInGame += TimeAddInterval;
    }
}
