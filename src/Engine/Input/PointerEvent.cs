using System.Numerics;

namespace Tillory.Engine;

public enum PointerAction : byte
{
    Move,
    Press,
    Release,
    Wheel,
}

public enum PointerButton : byte
{
    Left,
    Right,
    Middle,
}

/// <summary>One thing that the player did with the mouse.</summary>
/// <param name="Position">Where, in pixels from the window's lower left corner.</param>
/// <param name="Wheel">How many notches the wheel was turned away from the player.</param>
public readonly record struct PointerEvent(PointerAction Action, Vector2 Position, PointerButton Button = PointerButton.Left, float Wheel = 0);
