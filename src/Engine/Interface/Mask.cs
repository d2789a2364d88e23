using System.Numerics;

namespace Tillory.Engine;

/// <summary>Shows of all objects below it only what lies in its rectangle. Switching it off shows them whole.</summary>
public sealed class Mask : Component
{
    private DrawList? _uncut;
    private Rect? _clipBefore;

    public MaskShape Shape { get; set => Set(ref field, value); }

    /// <summary>How many units before the edge the picture begins to fade.</summary>
    public float Softness { get; set => Set(ref field, value); }

    // The graphics device can cut along upright rectangles by itself.
    private bool IsPlain => Shape == MaskShape.Rectangle && Softness <= 0 && Node.World is { M12: 0, M21: 0 };

    internal bool Covers(Vector2 world)
    {
        Vector3 point = Node.ToLocal(new Vector3(world, 0));
        Rect area = Node.Rect!.Local;
        if (Shape == MaskShape.Rectangle) return area.Contains(new Vector2(point.X, point.Y));
        return ((new Vector2(point.X, point.Y) - area.Center) / (area.Size / 2)).LengthSquared() <= 1;
    }

    /// <summary>Answers where the objects below are to be drawn.</summary>
    internal DrawList Begin(DrawList list)
    {
        if (IsPlain)
        {
            Rect area = Node.Rect!.Local.Transform(Node.World);
            _clipBefore = list.Clip;
            list.Clip = _clipBefore?.Intersect(area) ?? area;
            return list;
        }
        _uncut ??= new DrawList(64);
        _uncut.Clear();
        return _uncut;
    }

    internal void End(DrawList list)
    {
        if (IsPlain)
        {
            list.Clip = _clipBefore;
            return;
        }
        _uncut!.Finish();
        MaskCutter.Cut(_uncut, list, Shape, Node.Rect!.Local, Softness, Node.World);
    }

    internal override void Join(Node node)
    {
        base.Join(node);
        node.AddRect();
    }

    protected internal override void OnEnabled() => Canvas.MarkChanged(Node);

    protected internal override void OnDisabled() => Canvas.MarkChanged(Node);

    private void Set<T>(ref T field, T value)
    {
        if (Changes(ref field, value) && IsActiveAndEnabled) Canvas.MarkChanged(Node);
    }
}
