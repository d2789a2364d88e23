/*
 * Carries one ordered upgrade between memory and its XML element: farm, upgrade, level, arrival
 * time and what was paid. Load and Save mirror each other attribute by attribute, so a new
 * property needs a line in both, under the same name.
 */
using System.Xml;

namespace Tillory.Core.Controller.State;

/// <summary>An upgrade on its way.</summary>
public sealed class UpgradeDeliveryState : XmlNodeSerializable<UpgradeDeliveryState>
{
    public string FarmName { get; set; } = "";
    public string UpgradeName { get; set; } = "";
    public int UpgradeLevel { get; set; }

    /// <summary>When it arrives.</summary>
    public DateTime DeliveryTime { get; set; }

    public int AdSkipCount { get; set; }

    /// <summary>What the player paid to have it at once.</summary>
    public int SoftSkippedPrice { get; set; }

    /// <summary>What the player paid for the upgrade.</summary>
    public int PriceSoft { get; set; }

    /// <summary>
    /// Fills this same object and returns it, so calls can be chained. An attribute missing from
    /// the save gives an empty text or 0.
    /// </summary>
    public UpgradeDeliveryState Load(XmlNode node)
    {
        FarmName = node.GetAttrValue("farm", "");
        UpgradeName = node.GetAttrValue("upgrade_name", "");
        UpgradeLevel = node.GetAttrValue("upgrade_level", 0);
        // Without a saved time the delivery gets the earliest date there is, which compares as
        // long past against a real clock.
        DeliveryTime = node.GetAttrValue("time", DateTime.MinValue);
        AdSkipCount = node.GetAttrValue("ad_skip", 0);
        SoftSkippedPrice = node.GetAttrValue("soft_skip_price", 0);
        PriceSoft = node.GetAttrValue("price_soft", 0);
        return this;
    }

    public void Save(XmlElement element)
    {
        element.AddAttrValue("farm", FarmName);
        element.AddAttrValue("upgrade_name", UpgradeName);
        element.AddAttrValue("upgrade_level", UpgradeLevel);
        element.AddAttrValue("time", DeliveryTime);
        element.AddAttrValue("ad_skip", AdSkipCount);
        element.AddAttrValue("soft_skip_price", SoftSkippedPrice);
        element.AddAttrValue("price_soft", PriceSoft);
    }
}
