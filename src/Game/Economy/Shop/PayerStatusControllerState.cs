using System.Xml;

namespace Tillory.Core.Controller.State;

/// <summary>Where the player stood when they first paid.</summary>
public sealed class PayerStatusControllerState : XmlNodeSerializable<PayerStatusControllerState>
{
    public string PayerSetFarmName { get; set; } = "";

    /// <summary>The next level has moved on to another farm since.</summary>
    public bool PayerMovedFromStartFarm { get; set; }

    public PayerStatusControllerState Load(XmlNode node)
    {
        PayerSetFarmName = node.GetAttrValue("start_farm_name", "");
        PayerMovedFromStartFarm = node.GetAttrValue("moved", false);
        return this;
    }

    public void Save(XmlElement element)
    {
        element.AddAttrValue("start_farm_name", PayerSetFarmName);
        element.AddAttrValue("moved", PayerMovedFromStartFarm);
    }
}
