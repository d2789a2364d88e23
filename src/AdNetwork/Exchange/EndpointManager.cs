namespace Quarnel.VentrixAdNetwork.Internal;

/// <summary>Chooses the exchange's nearest place. Where there is none, Europe serves.</summary>
internal sealed class EndpointManager(AdCommonSettings common, AdNetworkSettings settings, RegionDetector region, AppConfigProvider apps)
{
    /// <summary>Empty when this build is no app that the exchange knows.</summary>
    public string CreateRequestUrl()
    {
        if (apps.CurrentConfig is { } app) return $"{SelectDomain()}/{app.ExchangeId}";
        common.Error("Quarnel.EndpointManager.CreateRequestUrl: no config provided for platform '{0}'", apps.CurrentPlatform);
        return "";
    }

    private string SelectDomain()
    {
        AdNetworkServers servers = settings.Servers;
        string near = region.UserRegion switch
        {
            EndpointRegion.America => servers.ExchangeAmerica,
            EndpointRegion.Asia => servers.ExchangeAsia,
            _ => "",
        };
        return near.Length > 0 ? near : servers.ExchangeEurope;
    }
}
