/*
 * Keeps one booster's type, amount and two flags, and maps them to attributes of a single XML
 * element. Load overwrites all four, so nothing from before the call survives, and the names it
 * reads must stay the same as those Save writes.
 */
using System.Xml;

namespace Tillory.Core.Controller.State;

/// <summary>What the player has of a booster.</summary>
public sealed class BoosterState : XmlNodeSerializable<BoosterState>
{
    public BoosterType BoosterType { get; set; } = BoosterType.Unknown;
    public int BoosterAmount { get; set; }
    public bool IsUnlocked { get; set; }

    /// <summary>The menu has presented it.</summary>
    public bool IsShownInMenu { get; set; }

    public BoosterState Load(XmlNode node)
    {
        // Unknown is the fallback for a type name that cannot be read; such a record still loads
        // with its amount and flags.
        BoosterType = BaseEnumFactory<BoosterType>.Parse(node.GetAttrValue("type", ""), BoosterType.Unknown);
        BoosterAmount = node.GetAttrValue("amount", 0);
        IsUnlocked = node.GetAttrValue("unlocked", false);
        IsShownInMenu = node.GetAttrValue("shown_menu", false);
        return this;
    }

    public void Save(XmlElement element)
    {
        element.AddAttrValue("type", BoosterType.ConvertToString());
        element.AddAttrValue("amount", BoosterAmount);
        element.AddAttrValue("unlocked", IsUnlocked);
        element.AddAttrValue("shown_menu", IsShownInMenu);
    }
}
