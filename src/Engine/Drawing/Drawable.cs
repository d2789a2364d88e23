namespace Tillory.Engine;

/// <summary>
/// A component that shows something in the world: a sprite, a figure, particles, a mesh, a whole interface canvas.
/// Drawn by sorting layer, then order (lower first), then nearness (a smaller z is nearer and drawn later), then age (older first).
/// </summary>
public abstract class Drawable : Component
{
    private static int _born;

    private readonly int _age = ++_born;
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

    /// <summary>The only camera that shows it; none for all cameras.</summary>
    public Camera? Viewer { get; set; }

    /// <summary>Whether some camera showed it in the last frame. True until the first frame in which it can be known.</summary>
    public bool IsVisible => IsActiveAndEnabled && LastSeen >= DrawOrder.Round;

    /// <summary>The rectangle around all it shows, in its object's space: outside of a camera's view it is not drawn. None: it always is.</summary>
    protected internal Rect? Area { get; set; }

    internal DrawKey Key => new(_layer.Id, _order, -Node.Position.Z, _age);

    /// <summary>The number of the last drawing in which it was in view.</summary>
    internal int LastSeen { get; set; } = int.MaxValue;

    /// <summary>Counts from the back to the front of the last drawing.</summary>
    internal int Place { get; set; } = -1;

    /// <summary>Its place in the list of all drawables.</summary>
    internal int Slot { get; set; } = -1;

    /// <summary>Adds its triangles, in world units. Called once for each camera that may see it.</summary>
    protected internal abstract void Draw(DrawList list);

    protected internal override void OnEnabled() => DrawOrder.Add(this);

    protected internal override void OnDisabled() => DrawOrder.Remove(this);

    private void MarkResorted()
    {
        if (Slot >= 0) DrawOrder.MarkChanged();
    }
}
