namespace Tillory.Engine;

/// <summary>
/// A component that shows something in the world: a sprite, a figure, particles, a mesh, a whole interface canvas.
/// Drawn by sorting layer, then order (lower first), then nearness (a smaller z is nearer and drawn later).
/// </summary>
public abstract class Drawable : Component
{
    private SortingLayer _layer = SortingLayer.Default;
    private int _order;

    public SortingLayer Layer
    {
        get => _layer;
        set
        {
            if (_layer == value) return;
            _layer = value;
            MarkResorted();
        }
    }

    public int Order
    {
        get => _order;
        set
        {
            if (_order == value) return;
            _order = value;
            MarkResorted();
        }
    }

    /// <summary>Adds its triangles, in world units. Called only while it works and may be seen.</summary>
    protected internal abstract void Draw(DrawList list);

    /// <summary>Its place in the drawing order is out of date.</summary>
    protected void MarkResorted() => DrawOrder.MarkChanged();

    protected internal override void OnEnabled() => DrawOrder.Add(this);

    protected internal override void OnDisabled() => DrawOrder.Remove(this);
}
