using System.Numerics;

namespace Tillory.Engine;

/// <summary>A value that is shown by a bar and, while it is interactable, set by dragging.</summary>
public sealed class Slider : Control, IDragged
{
    private float _value;

    /// <summary>Grows with the value: an image that is filled from a side shows that part of itself, any other is stretched that far.</summary>
    public Graphic? Fill { get; set => Set(ref field, value); }

    /// <summary>Moves along with the value.</summary>
    public Node? Handle { get; set => Set(ref field, value); }

    public float Min { get; set => Set(ref field, value); }
    public float Max { get; set => Set(ref field, value); } = 1;
    public bool WholeNumbers { get; set => Set(ref field, value); }

    /// <summary>From bottom to top instead of from left to right.</summary>
    public bool Vertical { get; set => Set(ref field, value); }

    public float Value
    {
        get => Math.Max(Min, Math.Min(Max, WholeNumbers ? MathF.Round(_value) : _value));
        set
        {
            float before = Value;
            Set(ref _value, value);
            if (Value != before) Changed?.Invoke(Value);
        }
    }

    /// <summary>The value as a share of its way from <see cref="Min"/> to <see cref="Max"/>.</summary>
    public float Share
    {
        get => Max > Min ? (Value - Min) / (Max - Min) : 0;
        set => Value = Min + (Max - Min) * value;
    }

    public event Action<float>? Changed;

    public override void OnPressed(Touch touch)
    {
        base.OnPressed(touch);
        OnDragged(touch);
    }

    public void OnDragged(Touch touch)
    {
        if (!CanInteract) return;
        Vector3 point = Node.ToLocal(touch.WorldPosition);
        Rect area = Node.Rect!.Local;
        Share = Vertical ? (point.Y - area.Y) / area.Height : (point.X - area.X) / area.Width;
    }

    internal override void Join(Node node)
    {
        base.Join(node);
        node.AddRect();
    }

    protected internal override void OnEnabled()
    {
        base.OnEnabled();
        ShowValue();
    }

    private void ShowValue()
    {
        int axis = Vertical ? 1 : 0;
        if (Fill is Image { Fill: not ImageFill.Whole } image) image.FillAmount = Share;
        else if (Fill is { } fill) Place(fill.Node.AddRect(), axis, 0);
        if (Handle is { } handle) Place(handle.AddRect(), axis, Share);
    }

    private void Place(UiRect rect, int axis, float from)
    {
        Vector2 min = rect.AnchorMin;
        Vector2 max = rect.AnchorMax;
        min[axis] = from;
        max[axis] = Share;
        rect.AnchorMin = min;
        rect.AnchorMax = max;
    }

    private void Set<T>(ref T field, T value)
    {
        field = value;
        if (IsActiveAndEnabled) ShowValue();
    }
}
