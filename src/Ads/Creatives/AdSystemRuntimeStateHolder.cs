namespace Quarnel.AdSystem;

/// <summary>What all parts of the ad system look at.</summary>
internal sealed class AdSystemRuntimeStateHolder
{
    public AdSystemHelper? Helper { get; set; }
    public AdSystemRuntimeState State { get; set; } = new();
    public AdConfig Config { get; set; } = new();

    /// <summary>The one that came with the game.</summary>
    public AdConfig FallbackConfig { get; set; } = new();
}
