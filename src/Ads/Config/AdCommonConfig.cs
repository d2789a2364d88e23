namespace Quarnel.AdSystem;

/// <summary>One ad: its files and its words.</summary>
public abstract class AdCommonConfig
{
    public string Id { get; init; } = "";

    /// <summary>What it is for. Whoever has that already does not see it.</summary>
    public string AppId { get; init; } = "";

    public string AppIcon { get; init; } = "";

    /// <summary>The words, or their key in the ad window's table.</summary>
    public string AppTitle { get; init; } = "";

    /// <inheritdoc cref="AppTitle"/>
    public string AppDescription { get; init; } = "";

    public string Video { get; init; } = "";

    /// <summary>The page that a tap opens; empty when there is none.</summary>
    public string Url { get; init; } = "";
}

/// <summary>A picture, a film or both.</summary>
public sealed class InterstitialConfig : AdCommonConfig
{
    public string Image { get; init; } = "";
}

/// <summary>A film.</summary>
public sealed class RewardedConfig : AdCommonConfig;
