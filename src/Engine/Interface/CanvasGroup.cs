namespace Tillory.Engine;

/// <summary>What holds for an interface object and everything below it.</summary>
public sealed class CanvasGroup : Component
{
    /// <summary>Multiplied with that of the groups above.</summary>
    public float Alpha { get; set; } = 1;

    /// <summary>When false, no control in it works.</summary>
    public bool Interactable { get; set; } = true;

    /// <summary>When false, taps go through to what lies behind.</summary>
    public bool TakesTaps { get; set; } = true;

    /// <summary>The groups above don't count here.</summary>
    public bool IgnoresParents { get; set; }
}
