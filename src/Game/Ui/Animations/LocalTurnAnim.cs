namespace Tillory.Ui;

/// <summary>Turns something round and round, clockwise, until it is stopped: a wheel. Stands still while the level does.</summary>
public sealed class LocalTurnAnim : BaseMotionAnim
{
    public required Node AnimRoot { get; init; }

    /// <summary>Seconds of a full turn.</summary>
    public required float Duration { get; init; }

    protected override bool StaysWhereItStops => true;

    protected override Motion Begin()
    {
        _ = ManualTweenUpdater.Instance; // moves it where there is no level
        return AnimRoot.TurnBy(-360, Duration).Eased(Ease.Linear).Looped().OwnedBy(this).On(MotionClock.Manual);
    }

    protected override void Restore() => AnimRoot.LocalRotation = 0;
}
