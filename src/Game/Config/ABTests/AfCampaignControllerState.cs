using System.Xml;

namespace Tillory.Core.Controller.State;

/// <summary>The campaign that brought the player.</summary>
public sealed class AfCampaignControllerState : XmlNodeSerializable<AfCampaignControllerState>
{
    public string AfCampaign { get; set; } = "";

    /// <summary>All that is known of how the player came to the game.</summary>
    public Dictionary<string, string> UaInfo { get; set; } = [];

    public AfCampaignControllerState Load(XmlNode node)
    {
        AfCampaign = node.GetAttrValue("af_campaign", "");
        UaInfo = node.LoadNodeDict("ua_info", "");
        return this;
    }

    public void Save(XmlElement element)
    {
        element.AddAttrValue("af_campaign", AfCampaign);
        element.SaveNodeDict("ua_info", UaInfo);
    }
}
