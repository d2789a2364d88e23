using System.Numerics;

namespace Tillory.Engine;

/// <summary>Ends the area it was opened for, and what was left open in it.</summary>
public readonly struct GuiScope(int depth) : IDisposable
{
    public void Dispose() => Gui.CloseArea(depth);
}

/// <summary>The part of the window in which controls count their places from its upper left corner.</summary>
/// <param name="Origin">Where that corner stands, which may be scrolled out of sight.</param>
/// <param name="Seen">What of it is seen.</param>
internal record struct GuiArea(Vector2 Origin, Rect Seen, GuiScroll? Scroll)
{
    /// <summary>Where the next control goes that names no place.</summary>
    public float Next { get; set; }

    /// <summary>The lower right corner of everything drawn so far.</summary>
    public Vector2 Used { get; set; }
}
