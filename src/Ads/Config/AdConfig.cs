namespace Quarnel.AdSystem;

/// <summary>Which ads there are, and how often they are shown. One comes with the game, newer ones from a server.</summary>
public sealed class AdConfig
{
    public string Version { get; init; } = "";

    /// <summary>Whoever has paid more than this sees our own ads only, and without limits. Nobody does when it is below 0.</summary>
    public float WhaleRevenue { get; init; } = -1;

    public InterstitialRules InterstitialRules { get; init; } = new();
    public RewardRules RewardedRules { get; init; } = new();

    /// <summary>When several are due, the first.</summary>
    public List<InterstitialConfig> Interstitials { get; init; } = [];

    /// <inheritdoc cref="Interstitials"/>
    public List<RewardedConfig> RewardedVideos { get; init; } = [];

    /// <summary>Throws a <see cref="System.Text.Json.JsonException"/> when the text is no config.</summary>
    public static AdConfig Read(string json) => AdJson.Read<AdConfig>(json);
}
