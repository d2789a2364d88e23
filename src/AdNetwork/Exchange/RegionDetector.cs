namespace Quarnel.VentrixAdNetwork.Internal;

/// <summary>Remembers the first region that it finds.</summary>
internal sealed class RegionDetector(AdCommonSettings common, IGeoResolver geo)
{
    private EndpointRegion _region;

    public EndpointRegion UserRegion
    {
        get
        {
            string code = geo.CountryCode;
            if (_region != EndpointRegion.Unknown || code.Length == 0 || RegionMapping.TryGetRegion(code, out _region)) return _region;
            common.Warning("RegionDetector.DetectRegionFromCountryCode: unknown country code = '{0}'", code);
            return EndpointRegion.Unknown;
        }
    }
}
