using System.Xml;

namespace Tillory.Core.Controller.State;

/// <summary>How good a machine or food of a farm has become.</summary>
public sealed class FarmUpgradeState(string upgradeName) : XmlNodeSerializable<FarmUpgradeState>
{
    public string UpgradeName { get; } = upgradeName;
    public int UpgradeLevel { get; set; }

    /// <summary>The player has seen that it can be had now.</summary>
    public bool UpgradeUnlockShown { get; set; }

    public FarmUpgradeState Load(XmlNode node)
    {
        UpgradeLevel = node.GetAttrValue("level", 0);
        UpgradeUnlockShown = node.GetAttrValue("unlock_shown", false);
        return this;
    }

    public void Save(XmlElement element)
    {
        element.AddAttrValue("level", UpgradeLevel);
        element.AddAttrValue("unlock_shown", UpgradeUnlockShown);
    }
}
