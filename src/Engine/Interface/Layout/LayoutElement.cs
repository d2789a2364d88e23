namespace Tillory.Engine;

/// <summary>Tells the layout group above what room this object wants, in place of what its content would say. A negative number says nothing.</summary>
public sealed class LayoutElement : Component
{
    private float _minWidth = -1, _minHeight = -1, _preferredWidth = -1, _preferredHeight = -1, _flexibleWidth = -1, _flexibleHeight = -1;
    private bool _ignored;

    public float MinWidth { get => _minWidth; set => Set(ref _minWidth, value); }
    public float MinHeight { get => _minHeight; set => Set(ref _minHeight, value); }
    public float PreferredWidth { get => _preferredWidth; set => Set(ref _preferredWidth, value); }
    public float PreferredHeight { get => _preferredHeight; set => Set(ref _preferredHeight, value); }

    /// <summary>Its share of the room that is left over.</summary>
    public float FlexibleWidth { get => _flexibleWidth; set => Set(ref _flexibleWidth, value); }

    public float FlexibleHeight { get => _flexibleHeight; set => Set(ref _flexibleHeight, value); }

    /// <summary>The layout group leaves this object where it is.</summary>
    public bool Ignored { get => _ignored; set => Set(ref _ignored, value); }

    /// <summary>Whether the layout group above decides over this object.</summary>
    internal static bool IsPlaced(Node node) => node is { ActiveInTree: true, Rect: not null } && node.Get<LayoutElement>() is not { Ignored: true, IsActiveAndEnabled: true };

    internal LayoutSize Over(LayoutSize size, int axis)
    {
        (float min, float preferred, float flexible) = axis == 0 ? (MinWidth, PreferredWidth, FlexibleWidth) : (MinHeight, PreferredHeight, FlexibleHeight);
        if (min < 0) min = size.Min;
        return new LayoutSize(min, Math.Max(min, preferred < 0 ? size.Preferred : preferred), flexible < 0 ? size.Flexible : flexible);
    }

    protected internal override void OnEnabled() => MarkChanged();

    protected internal override void OnDisabled() => MarkChanged();

    private void Set<T>(ref T field, T value)
    {
        if (EqualityComparer<T>.Default.Equals(field, value)) return;
        field = value;
        MarkChanged();
    }

    private void MarkChanged()
    {
        if (Node.ActiveInTree) Layouts.MarkChanged(Node);
    }
}
