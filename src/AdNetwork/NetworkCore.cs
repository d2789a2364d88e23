/*
 * Builds the parts that an ad network needs and connects them, so that they share one helper, one
 * Fetch, one config provider and one runtime state. The constructor makes them in the order of
 * their dependencies. CreateNetwork then adds a cache and a manager around the windows, services,
 * tracker and monitor that its caller brings.
 */
namespace Quarnel.VentrixAdNetwork.Internal;

/// <summary>What the network consists of, whichever server gives the ads. The order matters: an event needs to know its session.</summary>
internal sealed class NetworkCore
{
    private readonly AdCommonSettings _common;
    private readonly AdNetworkSettings _settings;
    private readonly RuntimeState _state = new();
    private readonly AnalyticsHandler _analytics;

    public NetworkCore(AdCommonSettings common, AdNetworkSettings settings)
    {
        (_common, _settings) = (common, settings);
        // Comes first because the built-in resolvers below subscribe to its frames in their
        // constructors.
        Helper = AdNetworkHelper.Create(common);
        Fetch = new Fetch(common, Helper, settings.Servers);
        Apps = new AppConfigProvider(common, settings);
        // Reads the current config while it is constructed, to choose its source, so Apps must
        // exist by now.
        AdvertisingId = new AdvertisingIdResolver(common, settings, Apps);
        User = new UserDetector(settings, AdvertisingId);
        // A resolver from the settings takes the place of the built-in one, which is then not made
        // and sends no requests.
        Geo = settings.CustomGeoResolver ?? new GeoResolver(common, settings, Helper, Fetch);
        Ip = settings.CustomIpResolver ?? new IpResolver(common, settings, Helper, Fetch);
        var wrapper = new AmplitudeWrapper(common, settings, Helper, User, new AmplitudeFilter(settings, Geo), Fetch);
        // Gets the same _state object that CreateNetwork later gives to the manager.
        _analytics = new AnalyticsHandler(common, Helper, wrapper, Apps, new PersistantStateManager(common), _state);
        _ = new UserIdAnalyticsTrigger(common, Helper, User, _analytics, Apps);
        Files = new CacheStateManager(common, settings, Fetch);
        Cdn = new CdnConfigurator(settings);
    }

    public AdNetworkHelper Helper { get; }
    public Fetch Fetch { get; }
    public AppConfigProvider Apps { get; }
    public AdvertisingIdResolver AdvertisingId { get; }
    public UserDetector User { get; }
    public IGeoResolver Geo { get; }
    public IIpResolver Ip { get; }
    public CacheStateManager Files { get; }
    public CdnConfigurator Cdn { get; }

    /// <summary>
    /// A further call makes a new cache and manager, but on the same helper, analytics, files and
    /// state.
    /// </summary>
    public IAdNetwork CreateNetwork(IAdWindowManager windows, IServiceManager services, IAdTracker tracker, IServiceMonitor monitor)
    {
        var cache = new CacheManager(_common, _settings, Helper, services, _analytics, Files, Apps, Ip);
        return new AdNetworkManager(_common, _settings, Helper, windows, services, tracker, monitor, cache, _analytics, Apps, _state, User, Ip,
            new RemoteConfigLoader(_common, _settings, Cdn, Apps, Fetch));
    }
}
