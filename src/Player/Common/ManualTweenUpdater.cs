namespace Tillory.Utils;

/// <summary>Moves the motions of <see cref="MotionClock.Manual"/>. They belong to a level and stand still when the level does.</summary>
public sealed class ManualTweenUpdater : SingleBehaviour<ManualTweenUpdater>, IUpdate
{
    /// <summary>How many seconds the level goes on in this frame. Set by the open level; without one, the frame's own time counts.</summary>
    public Func<float>? LevelTime { get; set; }

    void IUpdate.Update() => Motions.AdvanceManual(LevelTime?.Invoke() ?? Time.Delta);
}
