namespace Tillory.Core.Controller.State;

/// <summary>The country in the saved game.</summary>
public sealed class GeoInformationControllerState : XmlNodeSerializable<GeoInformationControllerState>
{
    [Saved("user_country")] public string UserCountryCode { get; set; } = "";
}
