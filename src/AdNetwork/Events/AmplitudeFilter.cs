namespace Quarnel.VentrixAdNetwork.Internal;

/// <summary>Testers tell everything; players only where it is wanted.</summary>
internal sealed class AmplitudeFilter(AdNetworkSettings settings, IGeoResolver geo)
{
    /// <summary>None while the country is not known.</summary>
    public bool? CanSendEvent() =>
        settings.IsQa ? true
        : !settings.SendAmplitudeEvents ? false
        : geo.CountryCode.Length == 0 ? null
        : AdNetworkSettings.WhitelistedCountriesForAmplitude.Contains(geo.CountryCode);
}
