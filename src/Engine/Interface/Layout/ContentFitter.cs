namespace Tillory.Engine;

/// <summary>Makes its object as large as its content wants: a text, an image or what a layout group holds.</summary>
public sealed class ContentFitter : Component
{
    public bool Width { get; set; } = true;
    public bool Height { get; set; } = true;
}
