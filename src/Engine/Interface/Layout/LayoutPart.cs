using System.Numerics;

namespace Tillory.Engine;

/// <summary>A component that decides sizes and places in the interface.</summary>
public abstract class LayoutPart : Component
{
    private Vector2 _seen = new(float.NaN);

    internal UiRect Rect => Node.AddRect();

    /// <summary>The rectangle's size has changed since it was last looked at.</summary>
    internal virtual bool IsOutdated => Rect.Size != _seen;

    /// <summary>Works along one axis: 0 is the width, 1 the height.</summary>
    internal void Arrange(int axis)
    {
        ArrangeAxis(axis);
        _seen = Rect.Size;
    }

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
