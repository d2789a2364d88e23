namespace Quarnel.AdSystem;

/// <summary>A show from the moment it is accepted until it is answered. What stands in for a broken ad is a show of its own.</summary>
/// <param name="Type">What was asked for, and is answered.</param>
internal sealed record AdShow(AdType Type, string Placement, bool TrackInHistory, bool IsThirdPartyAdsAvailable, AdError? Error)
{
    public bool IsAdNetworkTurn { get; init; }
    public AdNetworkState AdNetworkState { get; init; }

    /// <summary>There was no network when it began.</summary>
    public bool IsOfflineWatch { get; init; }

    public bool IsFallbackConfigUsed { get; init; }

    /// <summary>A picture that pays what a film would have paid.</summary>
    public bool AsRewardedVideoFallback { get; init; }

    public Func<Dictionary<string, object?>>? EventProperties { get; init; }
}
