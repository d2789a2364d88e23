namespace Tillory.Common;

/// <summary>Tells views that show a time when to write it anew: once a second instead of every frame.</summary>
public sealed class TimerUpdater : SingleBehaviour<TimerUpdater>, IEarlyUpdate
{
    private double _second;

    /// <summary>True in every frame with which a new second has begun.</summary>
    public bool ShouldTick { get; private set; }

    void IEarlyUpdate.EarlyUpdate()
    {
        double second = Math.Floor(Time.Real);
        ShouldTick = second != _second;
        _second = second;
    }
}
