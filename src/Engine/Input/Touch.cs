using System.Numerics;

namespace Tillory.Engine;

/// <summary>
/// What the finger, or the mouse in its place, is doing. The same object from press to release. Positions are pixels from the window's lower left corner.
/// </summary>
public sealed class Touch
{
    /// <summary>Tells fingers apart; the mouse is the first one.</summary>
    public int Id { get; init; }

    public Vector2 Position { get; internal set; }

    /// <summary>Where it went down.</summary>
    public Vector2 Start { get; internal set; }

    /// <summary>Where on its way it became a drag: from here on things follow, without a leap at the beginning.</summary>
    public Vector2 DragStart { get; internal set; }

    /// <summary>How far it has moved since its last notice.</summary>
    public Vector2 Delta { get; internal set; }

    /// <summary>Notches of the wheel; away from the player is up.</summary>
    public float Wheel { get; internal set; }

    public bool IsDragging { get; internal set; }

    /// <summary>The object it is on: the topmost one that takes taps.</summary>
    public Node? Target { get; internal set; }

    /// <summary>The object that was pressed, as long as the pointer is held down.</summary>
    public static Node? Pressed { get; internal set; }

    /// <summary>The same place in the world that the main camera shows.</summary>
    public Vector3 WorldPosition => ToWorld(Position);

    /// <summary>Where a point of the window lies in the world that the main camera shows.</summary>
    public static Vector3 ToWorld(Vector2 screen) => Camera.Main?.ToWorld(screen) ?? new Vector3(screen, 0);
}
