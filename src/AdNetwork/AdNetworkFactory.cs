namespace Quarnel.VentrixAdNetwork.Init;

public static class AdNetworkFactory
{
    /// <summary>Begins at once: the switch is asked for, and the first ads are fetched.</summary>
    public static IAdNetwork Create(AdCommonSettings common, AdNetworkSettings settings, IAdWindowManager windows)
    {
        var core = new NetworkCore(common, settings);
        var queries = new EpomQueryBuilder(common, core.Helper, core.Ip, core.AdvertisingId);
        var requests = new EpomRequestManager(common, settings, core.Fetch, core.Apps, queries);
        var services = new EpomServiceManager(common, core.User, requests, core.Files);
        // The ad server has no page at its bare address, and says so when it is there.
        var monitor = new ServiceMonitorUtility(common, settings, core.Helper, core.Fetch, () => settings.Servers.Ads, 404);
        return core.CreateNetwork(windows, services, requests, monitor);
    }

    /// <summary>The same network at an ad exchange. Complete, and not used by the game.</summary>
    internal static IAdNetwork CreateAtExchange(AdCommonSettings common, AdNetworkSettings settings, IAdWindowManager windows)
    {
        var core = new NetworkCore(common, settings);
        var endpoints = new EndpointManager(common, settings, new RegionDetector(common, core.Geo), core.Apps);
        var bids = new DtoFactory(common, settings, core.Apps, core.User, core.Geo, core.Ip);
        var requests = new AroscopRequestManager(common, settings, core.Fetch, endpoints, bids);
        var metadata = new MetadataHandler(common, settings, core.Cdn, core.Fetch, core.Files, windows.Localization);
        var services = new AroscopServiceManager(common, core.User, requests, core.Files, metadata);
        var monitor = new ServiceMonitorUtility(common, settings, core.Helper, core.Fetch, endpoints.CreateRequestUrl);
        return core.CreateNetwork(windows, services, requests, monitor);
    }
}
