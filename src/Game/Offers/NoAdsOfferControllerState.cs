namespace Tillory.Core.Controller.State;

/// <summary>What became of the offer to play without ads.</summary>
public sealed class NoAdsOfferControllerState : XmlNodeSerializable<NoAdsOfferControllerState>
{
    [Saved("last_window_show_time")] public DateTime LastWindowShowTime { get; set; }
    [Saved("offer_enabled_logged")] public bool IsOfferEnabledLogged { get; set; }
}
