namespace Tillory.Analytics.Adjust;

/// <summary>The attribution service's own client on phones. It finds out which campaign has brought the player.</summary>
public interface IAdjustSdk
{
    bool IsEnabled { get; }

    /// <param name="onAttributionChanged">Called on any thread.</param>
    void Start(string appToken, bool isSandbox, Action<AdjustAttribution> onAttributionChanged);

    /// <summary>The service's own name for an event of ours on this platform. Empty when it has none.</summary>
    string GetEventToken(string eventName);

    void TrackEvent(AdjustEvent adjustEvent);

    void TrackAdRevenue(AdjustAdRevenue revenue);
}

/// <param name="FbInstallReferrer">JSON with names that are better than the others. Empty for none.</param>
public sealed record AdjustAttribution(string? Campaign, string? AdGroup, string? Network, string FbInstallReferrer = "");

public sealed record AdjustEvent(string Token)
{
    /// <summary>In dollars. Null for what brings none.</summary>
    public double? Revenue { get; init; }

    public string ProductId { get; init; } = "";
    public string Receipt { get; init; } = "";
    public string PurchaseToken { get; init; } = "";
    public string TransactionId { get; init; } = "";
}

/// <summary>What the player's look at an ad has brought.</summary>
/// <param name="Source">The service that says so.</param>
public sealed record AdjustAdRevenue(string Source, double Revenue, string Currency, string AdUnit, string Network, string Placement);
