/*
 * Keeps two facts about the offer across sessions: when its window was last shown, and whether its
 * being enabled was already logged.
 */
using System.Xml;

namespace Tillory.Core.Controller.State;

/// <summary>What became of the offer to play without ads.</summary>
public sealed class NoAdsOfferControllerState : XmlNodeSerializable<NoAdsOfferControllerState>
{
    public DateTime LastWindowShowTime { get; set; }
    public bool IsOfferEnabledLogged { get; set; }

    public NoAdsOfferControllerState Load(XmlNode node)
    {
        // Without a saved time this is DateTime.MinValue, so the time since the last showing comes
        // out as very long.
        LastWindowShowTime = node.GetAttrValue("last_window_show_time", DateTime.MinValue);
        IsOfferEnabledLogged = node.GetAttrValue("offer_enabled_logged", false);
        return this;
    }

    public void Save(XmlElement element)
    {
        element.AddAttrValue("last_window_show_time", LastWindowShowTime);
        element.AddAttrValue("offer_enabled_logged", IsOfferEnabledLogged);
    }
}
