namespace Tillory.Engine;

/// <summary>Keeps its object's rectangle in one shape.</summary>
public sealed class AspectFitter : Component
{
    /// <summary>Width divided by height.</summary>
    public float Ratio { get; set; } = 1;

    public AspectFit Fit { get; set; }
}
