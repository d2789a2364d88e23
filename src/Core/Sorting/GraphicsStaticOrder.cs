namespace QN.Utils;

/// <summary>Keeps its object at one place in the drawing order, whatever an orderer above it says.</summary>
public sealed class GraphicsStaticOrder : Component
{
    public SortingLayer SortingLayer { get; set; } = SortingLayer.Default;

    public int OrderInLayer { get; set; }
}
