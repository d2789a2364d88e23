namespace Quarnel.AdSystem;

/// <summary>What a player has watched. It belongs to the saved game.</summary>
public sealed class AdSystemGlobalState
{
    /// <summary>The day that the histories are about, in seconds since 1970.</summary>
    public long CurrentDay { get; set; }

    public AdHistory InterstitialHistory { get; init; } = new();
    public AdHistory RewardedHistory { get; init; } = new();

    /// <summary>Watched before anybody counted here.</summary>
    public int TotalThirdPartyBaseCount { get; set; }
}
