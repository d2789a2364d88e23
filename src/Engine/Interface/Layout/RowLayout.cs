namespace Tillory.Engine;

/// <summary>Children in a line; see <see cref="HorizontalLayout"/> and <see cref="VerticalLayout"/>.</summary>
public abstract class RowLayout : LayoutGroup
{
    public float Spacing { get; set => Set(ref field, value); }

    /// <summary>Children get the width they want, as far as there is room; else they keep the one they have.</summary>
    public bool SetsWidth { get; set => Set(ref field, value); }

    public bool SetsHeight { get; set => Set(ref field, value); }

    /// <summary>All children share the width that is left over, also those that want none of it.</summary>
    public bool ExpandsWidth { get; set => Set(ref field, value); }

    public bool ExpandsHeight { get; set => Set(ref field, value); }

    /// <summary>The axis along which the children stand: 0 from left to right, 1 from top to bottom.</summary>
    private protected abstract int Line { get; }

    public override LayoutSize Wants(int axis)
    {
        var all = new LayoutSize();
        int index = 0, count = 0;
        while (NextChild(ref index) is { } child)
        {
            LayoutSize size = SizeOf(child, axis);
            all = axis == Line
                ? new LayoutSize(all.Min + size.Min, all.Preferred + size.Preferred, all.Flexible + size.Flexible)
                : new LayoutSize(Math.Max(all.Min, size.Min), Math.Max(all.Preferred, size.Preferred), Math.Max(all.Flexible, size.Flexible));
            count++;
        }
        float more = PaddingAt(axis) + (axis == Line ? Spacing * Math.Max(0, count - 1) : 0);
        return new LayoutSize(all.Min + more, all.Preferred + more, all.Flexible);
    }

    private protected override void ArrangeAxis(int axis)
    {
        if (axis == Line) ArrangeAlong(axis);
        else ArrangeAcross(axis);
    }

    private void ArrangeAlong(int axis)
    {
        LayoutSize all = Wants(axis);
        float room = Rect.Size[axis], left = room - all.Preferred;
        float flex = left > 0 && all.Flexible > 0 ? left / all.Flexible : 0;
        float squeeze = left < 0 && all.Preferred > all.Min ? Math.Min(1, -left / (all.Preferred - all.Min)) : 0;
        float place = StartOf((flex > 0 ? room : Math.Min(room, all.Preferred)) - PaddingAt(axis), axis);

        int index = 0;
        while (NextChild(ref index) is { } child)
        {
            LayoutSize size = SizeOf(child, axis);
            float length = size.Preferred + (size.Min - size.Preferred) * squeeze + size.Flexible * flex;
            Place(child, axis, place, length);
            place += length + Spacing;
        }
    }

    private void ArrangeAcross(int axis)
    {
        float room = Rect.Size[axis] - PaddingAt(axis);
        int index = 0;
        while (NextChild(ref index) is { } child)
        {
            LayoutSize size = SizeOf(child, axis);
            float length = size.Flexible > 0 ? Math.Max(size.Min, room) : Math.Clamp(room, size.Min, Math.Max(size.Min, size.Preferred));
            Place(child, axis, StartOf(length, axis), length);
        }
    }

    /// <summary>A child that keeps its own size stands in the middle of the room it has got, or at the side to which the group aligns.</summary>
    private void Place(UiRect child, int axis, float start, float length)
    {
        if (Sets(axis))
        {
            child.PlaceInParent(axis, start, length);
            return;
        }
        float own = OwnSize(child, axis);
        child.PlaceInParent(axis, start + (length - own) * AlignAt(axis), own);
    }

    private LayoutSize SizeOf(UiRect child, int axis)
    {
        LayoutSize size = Sets(axis) ? LayoutSize.Of(child.Node, axis) : new LayoutSize(OwnSize(child, axis), OwnSize(child, axis), 0);
        bool expands = axis == 0 ? ExpandsWidth : ExpandsHeight;
        return expands ? size with { Flexible = Math.Max(1, size.Flexible) } : size;
    }

    // One that follows its own content may not have done so yet.
    private static float OwnSize(UiRect child, int axis) =>
        child.Fitter is RectFitter fitter && fitter.FitsContent(axis) ? LayoutSize.Of(child.Node, axis).Preferred : child.Size[axis];

    private bool Sets(int axis) => axis == 0 ? SetsWidth : SetsHeight;
}
