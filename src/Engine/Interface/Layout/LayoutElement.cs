namespace Tillory.Engine;

/// <summary>Tells the layout group above what room this object wants, in place of what its content would say. A negative number says nothing.</summary>
public sealed class LayoutElement : Component
{
    public float MinWidth { get; set => Set(ref field, value); } = -1;
    public float MinHeight { get; set => Set(ref field, value); } = -1;
    public float PreferredWidth { get; set => Set(ref field, value); } = -1;
    public float PreferredHeight { get; set => Set(ref field, value); } = -1;

    /// <summary>Its share of the room that is left over.</summary>
    public float FlexibleWidth { get; set => Set(ref field, value); } = -1;

    public float FlexibleHeight { get; set => Set(ref field, value); } = -1;

    /// <summary>The layout group leaves this object where it is.</summary>
    public bool Ignored { get; set => Set(ref field, value); }

    /// <summary>Whether the layout group above decides over this object.</summary>
    internal static bool IsPlaced(Node node) =>
        node is { ActiveInTree: true, Rect: not null } && node.Get<LayoutElement>() is not { Ignored: true, IsActiveAndEnabled: true };

    internal LayoutSize Over(LayoutSize size, int axis)
    {
        (float min, float preferred, float flexible) = axis == 0 ? (MinWidth, PreferredWidth, FlexibleWidth) : (MinHeight, PreferredHeight, FlexibleHeight);
        if (min < 0) min = size.Min;
        return new LayoutSize(min, Math.Max(min, preferred < 0 ? size.Preferred : preferred), flexible < 0 ? size.Flexible : flexible);
    }

    protected internal override void OnEnabled() => Layouts.MarkChanged(Node);

    protected internal override void OnDisabled() => Layouts.MarkChanged(Node);

    private void Set<T>(ref T field, T value)
    {
        if (Changes(ref field, value) && IsActiveAndEnabled) Layouts.MarkChanged(Node);
    }
}
