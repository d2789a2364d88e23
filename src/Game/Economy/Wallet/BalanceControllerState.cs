/*
 * Holds the soft amount and keeps it in the XML attribute "soft"; a save without that attribute
 * loads as 0.
 */
using System.Xml;

namespace Tillory.Core.Controller.State;

/// <summary>The money in the saved game.</summary>
public sealed class BalanceControllerState : XmlNodeSerializable<BalanceControllerState>
{
    public int Soft { get; set; }

    public BalanceControllerState Load(XmlNode node)
    {
        Soft = node.GetAttrValue("soft", 0);
        return this;
    }

    public void Save(XmlElement element) => element.AddAttrValue("soft", Soft);
}
