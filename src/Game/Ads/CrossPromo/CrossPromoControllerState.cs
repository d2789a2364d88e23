using System.Xml;

namespace Tillory.Core.Controller.State;

/// <summary>What the promotion of our other games remembers, as its own text.</summary>
public sealed class CrossPromoControllerState : XmlNodeSerializable<CrossPromoControllerState>
{
    public string CrossPromoSystemState { get; set; } = "";

    public CrossPromoControllerState Load(XmlNode node)
    {
        CrossPromoSystemState = node.GetAttrValue("cross_promo_system_state", "");
        return this;
    }

    public void Save(XmlElement element) => element.AddAttrValue("cross_promo_system_state", CrossPromoSystemState);
}
