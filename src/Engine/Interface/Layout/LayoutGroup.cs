namespace Tillory.Engine;

/// <summary>Puts the objects directly below its own in order.</summary>
public abstract class LayoutGroup : LayoutPart, ILayoutContent
{
    /// <summary>What stays free inside the rectangle's edges.</summary>
    public Border Padding { get; set => Set(ref field, value); }

    public ChildAlign Align { get; set => Set(ref field, value); }

    /// <summary>How wide the group would like to be.</summary>
    public float PreferredWidth => Wants(0).Preferred;

    public float PreferredHeight => Wants(1).Preferred;

    public abstract LayoutSize Wants(int axis);

    protected internal override void OnEnabled()
    {
        Rect.Layout = this;
        base.OnEnabled();
    }

    protected internal override void OnDisabled()
    {
        base.OnDisabled();
        if (Rect.Layout == this) Rect.Layout = null;
    }

    private protected float PaddingAt(int axis) => axis == 0 ? Padding.Left + Padding.Right : Padding.Top + Padding.Bottom;

    /// <summary>The share of free room that stays before the content.</summary>
    private protected float AlignAt(int axis) => (axis == 0 ? (int)Align % 3 : (int)Align / 3) / 2f;

    /// <summary>Where content of that size begins, measured from the left or upper edge.</summary>
    private protected float StartOf(float size, int axis) =>
        (axis == 0 ? Padding.Left : Padding.Top) + (Rect.Size[axis] - PaddingAt(axis) - size) * AlignAt(axis);

    /// <summary>The next object to be placed, from this index on; null behind the last one.</summary>
    private protected UiRect? NextChild(ref int index)
    {
        IReadOnlyList<Node> children = Node.Children;
        while (index < children.Count)
        {
            Node child = children[index++];
            if (LayoutElement.IsPlaced(child)) return child.Rect;
        }
        return null;
    }
}
