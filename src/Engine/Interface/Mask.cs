namespace Tillory.Engine;

/// <summary>Shows of all objects below it only what lies in its rectangle. Switching it off shows them whole.</summary>
public sealed class Mask : Component
{
    public MaskShape Shape { get; set; }

    /// <summary>How many units before the edge the picture begins to fade.</summary>
    public float Softness { get; set; }
}
