namespace Tillory.Engine;

/// <summary>Whose time moves a motion.</summary>
public enum MotionClock
{
    /// <summary>The frame's time, which stands still while <see cref="Time.Scale"/> is 0.</summary>
    Game,

    /// <summary>The frame's time, whatever the scale.</summary>
    Unscaled,

    /// <summary>Whoever calls <see cref="Motions.AdvanceManual"/>.</summary>
    Manual,
}
