using System.Numerics;

namespace Tillory.Engine;

/// <summary>
/// The rectangle of an interface object. Anchors are shares of the parent's rectangle (0 0 lower left, 1 1 upper right); the rectangle's
/// edges keep their distance to them: its size is the distance between the anchors plus <see cref="SizeDelta"/>, and its pivot stands at
/// the anchors' point plus <see cref="AnchoredPosition"/>.
/// </summary>
public sealed class UiRect
{
    private static readonly Vector2 Middle = new(.5f, .5f);

    private readonly Node _node;
    private Vector2 _anchorMin = Middle, _anchorMax = Middle, _pivot = Middle, _anchored, _sizeDelta, _size;

    internal UiRect(Node node, Vector2 position)
    {
        _node = node;
        _anchored = position;
    }

    public Node Node => _node;

    public Vector2 AnchorMin { get => _anchorMin; set => SetSize(ref _anchorMin, value); }
    public Vector2 AnchorMax { get => _anchorMax; set => SetSize(ref _anchorMax, value); }

    /// <summary>The point that stands at the object's position, as a share of its size. Changing it moves the rectangle.</summary>
    public Vector2 Pivot { get => _pivot; set => Set(ref _pivot, value); }

    public Vector2 AnchoredPosition { get => _anchored; set => Set(ref _anchored, value); }
    public Vector2 SizeDelta { get => _sizeDelta; set => SetSize(ref _sizeDelta, value); }

    /// <summary>The rectangle's size; setting it keeps anchors and pivot.</summary>
    public Vector2 Size
    {
        get
        {
            _node.Refresh();
            return _size;
        }
        set => SizeDelta = value - (_anchorMax - _anchorMin) * ParentSize;
    }

    /// <summary>Setting one side keeps the other as it is.</summary>
    public float Width { get => Size.X; set => SizeDelta = new Vector2(value - (_anchorMax.X - _anchorMin.X) * ParentSize.X, _sizeDelta.Y); }

    public float Height { get => Size.Y; set => SizeDelta = new Vector2(_sizeDelta.X, value - (_anchorMax.Y - _anchorMin.Y) * ParentSize.Y); }

    /// <summary>The rectangle in the object's own space: its pivot is 0 0.</summary>
    public Rect Local
    {
        get
        {
            Vector2 size = Size;
            return new Rect(-_pivot.X * size.X, -_pivot.Y * size.Y, size.X, size.Y);
        }
    }

    /// <summary>Distance of the lower left corner from its anchor.</summary>
    public Vector2 OffsetMin
    {
        get => _anchored - _sizeDelta * _pivot;
        set
        {
            Vector2 change = value - OffsetMin;
            SizeDelta -= change;
            AnchoredPosition += change * (Vector2.One - _pivot);
        }
    }

    /// <summary>Distance of the upper right corner from its anchor.</summary>
    public Vector2 OffsetMax
    {
        get => _anchored + _sizeDelta * (Vector2.One - _pivot);
        set
        {
            Vector2 change = value - OffsetMax;
            SizeDelta += change;
            AnchoredPosition += change * _pivot;
        }
    }

    /// <summary>The canvas that has drawn this object, and must draw anew when it changes.</summary>
    internal IPage? Page { get; set; }

    /// <summary>What puts the objects directly below this one in order, if it works.</summary>
    internal IArranger? Layout { get; set; }

    /// <summary>What decides this rectangle's own size, if it works.</summary>
    internal IArranger? Fitter { get; set; }

    internal bool IsLayoutChanged { get; set; }

    private Vector2 ParentSize => _node.Parent?.Rect?.Size ?? Vector2.Zero;

    /// <summary>An object below this one came, went or changed its size.</summary>
    internal void MarkContentChanged()
    {
        Page?.MarkChanged();
        Layout?.MarkChanged();
    }

    /// <summary>Sets place and size along one axis, measured from the parent's left or upper edge.</summary>
    internal void PlaceInParent(int axis, float start, float size)
    {
        Vector2 min = _anchorMin;
        Vector2 max = _anchorMax;
        Vector2 delta = _sizeDelta;
        Vector2 place = _anchored;
        min[axis] = max[axis] = axis;
        delta[axis] = size;
        place[axis] = axis == 0 ? start + size * _pivot.X : -start - size * (1 - _pivot.Y);
        AnchorMin = min;
        AnchorMax = max;
        SizeDelta = delta;
        AnchoredPosition = place;
    }

    internal void Shift(Vector2 by) => _anchored += by;

    /// <summary>Called when the parent is up to date and this object is not.</summary>
    internal void Resolve()
    {
        Rect parent = _node.Parent?.Rect is { } above
            ? new Rect(-above._pivot.X * above._size.X, -above._pivot.Y * above._size.Y, above._size.X, above._size.Y)
            : default;
        _size = (_anchorMax - _anchorMin) * parent.Size + _sizeDelta;
        Vector2 anchor = _anchorMin + (_anchorMax - _anchorMin) * _pivot;
        _node.SetFromRect(new Vector2(parent.X, parent.Y) + anchor * parent.Size + _anchored);
    }

    private void Set(ref Vector2 field, Vector2 value)
    {
        if (field == value) return;
        field = value;
        _node.MarkMoved();
    }

    private void SetSize(ref Vector2 field, Vector2 value)
    {
        if (field == value) return;
        field = value;
        _node.MarkMoved();
        _node.Parent?.Rect?.MarkContentChanged();
    }
}
