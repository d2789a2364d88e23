using System.Numerics;

namespace Tillory.Engine;

/// <summary>
/// A page of the interface: shows the graphics below it, in tree order. It fills the main camera's view and stands in its space, so that
/// interface and world share world positions. A canvas below another one is drawn by itself once it has <see cref="OwnSorting"/>.
/// </summary>
public class Canvas : Drawable
{
    /// <summary>The window size, in units, for which the interface is laid out.</summary>
    public Vector2 Reference { get; set; } = new(3326, 1536);

    /// <summary>Whether other window shapes keep the reference's width (0), its height (1) or something between.</summary>
    public float Match { get; set; } = .5f;

    /// <summary>It stands where its object does and is as large as its rectangle, whatever the camera sees.</summary>
    public bool InWorld { get; set; }

    /// <summary>A canvas inside another one takes its own place in the drawing order.</summary>
    public bool OwnSorting { get; set; }

    /// <summary>Screen pixels per unit of this canvas.</summary>
    public float Scale { get; private set; } = 1;

    protected internal override void Draw(DrawList list) { }
}
