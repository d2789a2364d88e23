namespace Tillory.Core.Controller.Ads;

/// <summary>The places that offer ads. The configs say which of them are open, and to whom.</summary>
public static class AdPlacementNames
{
    public const string LivesRefill = "LivesRefill";
    public const string DoubleLevelReward = "DoubleLevelReward";
    public const string DoubleReward = "DoubleReward";
    public const string FarmUpgrade = "FarmUpgrade";
    public const string UpgradeDeliveryTimeSkip = "UpgradeDeliveryTimeSkip";
    public const string MetaBuildingTimeSkip = "MetaBuildingTimeSkip";

    /// <summary>The films of the town.</summary>
    public const string Meta = "Meta";

    public const string InGameBooster = "InGameBooster";

    /// <summary>The only one that comes unasked.</summary>
    public const string AfterLevelInterstitial = "AfterLevel";
}
