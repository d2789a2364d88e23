namespace Tillory.Ui;

/// <summary>Where a window is in its life on the screen. It can be used in Appear and Shown.</summary>
public enum WindowState
{
    Hidden = 0,
    Appear = 1,
    Shown = 2,
    Disappear = 3,

    /// <summary>Out of sight, but it keeps its place among the open windows.</summary>
    Suspended = 4,
}
