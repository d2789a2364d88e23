namespace Tillory.Common;

/// <summary>What a film is watched for.</summary>
public sealed record AdvertisementWatchContext
{
    /// <summary>Offered with the film, by type.</summary>
    public IReadOnlyDictionary<LoseBoosterType, float>? LoseBoosters { get; init; }

    public RewardInfo? RewardInfo { get; init; }

    /// <summary>The time of a delivery is cut short.</summary>
    public UpgradesDeliveryAdvertisementWatchContext? UpgradesDeliveryContext { get; init; }
}

public sealed record UpgradesDeliveryAdvertisementWatchContext(int UpgradeLevel, string UpgradeName, int DeliveryProgressPercent);
