using System.Xml;

namespace Tillory.Core.Controller.State;

/// <summary>Two kinds of money became one: what the player had and what it is worth now.</summary>
public sealed class NewCurrencyConversionInfo : XmlNodeSerializable<NewCurrencyConversionInfo>
{
    public int OldSoftAmount { get; set; }
    public int OldHardAmount { get; set; }
    public int NewCurrencyAmount { get; set; }

    public NewCurrencyConversionInfo Load(XmlNode node)
    {
        OldSoftAmount = node.GetAttrValue("old_soft_amount", 0);
        OldHardAmount = node.GetAttrValue("old_hard_amount", 0);
        NewCurrencyAmount = node.GetAttrValue("new_currency_amount", 0);
        return this;
    }

    public void Save(XmlElement element)
    {
        element.AddAttrValue("old_soft_amount", OldSoftAmount);
        element.AddAttrValue("old_hard_amount", OldHardAmount);
        element.AddAttrValue("new_currency_amount", NewCurrencyAmount);
    }
}
