namespace Tillory.Engine;

/// <summary>Tells the layout group above what room this object wants, in place of what its content would say. A negative number says nothing.</summary>
public sealed class LayoutElement : Component
{
    public float MinWidth { get; set; } = -1;
    public float MinHeight { get; set; } = -1;
    public float PreferredWidth { get; set; } = -1;
    public float PreferredHeight { get; set; } = -1;

    /// <summary>Its share of the room that is left over.</summary>
    public float FlexibleWidth { get; set; } = -1;

    public float FlexibleHeight { get; set; } = -1;

    /// <summary>The layout group leaves this object where it is.</summary>
    public bool Ignored { get; set; }
}
