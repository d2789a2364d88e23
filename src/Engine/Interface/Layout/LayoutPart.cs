using System.Numerics;

namespace Tillory.Engine;

/// <summary>A component that decides sizes and places in the interface.</summary>
public abstract class LayoutPart : Component, IArranger
{
    private Vector2 _seen = new(float.NaN);

    internal UiRect Rect => Node.AddRect();

    /// <summary>The rectangle's size has changed since it was last looked at.</summary>
    internal virtual bool IsOutdated => Rect.Size != _seen;

    void IArranger.Arrange(int axis)
    {
        ArrangeAxis(axis);
        _seen = Rect.Size;
    }

    void IArranger.MarkChanged() => Layouts.MarkChanged(Rect);

    protected internal override void OnEnabled()
    {
        Layouts.Add(this);
        Layouts.MarkChanged(Node);
    }

    protected internal override void OnDisabled() => Layouts.Remove(this);

    private protected abstract void ArrangeAxis(int axis);

    private protected void Set<T>(ref T field, T value)
    {
        if (Changes(ref field, value) && IsActiveAndEnabled) Layouts.MarkChanged(Node);
    }
}
