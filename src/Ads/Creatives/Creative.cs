namespace Quarnel.AdSystem;

/// <summary>One of our own ads with all that is needed to show it.</summary>
/// <param name="Version">Of the config that it comes from.</param>
internal sealed record Creative(AdCommonConfig Config, string Placement, string Version, AdUnit Unit);
