namespace Tillory.Core.Controller.State;

/// <summary>An upgrade on its way.</summary>
public sealed class UpgradeDeliveryState : XmlNodeSerializable<UpgradeDeliveryState>
{
    [Saved("farm")] public string FarmName { get; set; } = "";
    [Saved("upgrade_name")] public string UpgradeName { get; set; } = "";
    [Saved("upgrade_level")] public int UpgradeLevel { get; set; }

    /// <summary>When it arrives.</summary>
    [Saved("time")] public DateTime DeliveryTime { get; set; }

    [Saved("ad_skip")] public int AdSkipCount { get; set; }

    /// <summary>What the player paid to have it at once.</summary>
    [Saved("soft_skip_price")] public int SoftSkippedPrice { get; set; }

    /// <summary>What the player paid for the upgrade.</summary>
    [Saved("price_soft")] public int PriceSoft { get; set; }
}
