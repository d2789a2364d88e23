using System.Xml;

namespace Tillory.Core.Controller.State;

/// <summary>The country in the saved game.</summary>
public sealed class GeoInformationControllerState : XmlNodeSerializable<GeoInformationControllerState>
{
    public string UserCountryCode { get; set; } = "";

    public GeoInformationControllerState Load(XmlNode node)
    {
        UserCountryCode = node.GetAttrValue("user_country", "");
        return this;
    }

    public void Save(XmlElement element) => element.AddAttrValue("user_country", UserCountryCode);
}
