namespace Quarnel.VentrixAdNetwork;

/// <summary>What the network tells of a show: which ad it was, or why there was none.</summary>
public sealed record AdData
{
    /// <summary>"Interstitial" or "RewardedVideo".</summary>
    public required string AdType { get; init; }

    public required string PlacementName { get; init; }
    public string CompanyId { get; init; } = "";
    public string AdSetId { get; init; } = "";
    public string CreativeType { get; init; } = "";

    /// <summary>Where a request went that failed.</summary>
    public string Url { get; init; } = "";

    public string? ErrorName { get; init; } = "";
    public string? ErrorDetails { get; init; } = "";
    public string Request { get; init; } = "";
    public string Response { get; init; } = "";
    public bool IsClicked { get; init; }

    public static AdData ErrorForPlacement(string adType, string placementName) => new() { AdType = adType, PlacementName = placementName };
}
