/*
 * Sends an ad request to the ad server and accepts only native ads as an answer. SendRequest
 * checks in turn for a connection, a config, a placement key, a server address and the query; if
 * one is missing, it returns a response that says so and sends nothing. Otherwise it builds the
 * address and leaves the exchange to Ask.
 */
namespace Quarnel.VentrixAdNetwork.Internal;

internal sealed class EpomRequestManager(
    AdCommonSettings common, AdNetworkSettings settings, Fetch fetch, AppConfigProvider apps, EpomQueryBuilder queries)
    : RequestManager<EpomResponse>(common, settings, fetch, "Epom")
{
    private const string Path = "ads-api-native";
    private const string NativeType = "native";

    private readonly AdNetworkSettings _settings = settings;

    public override async Task<AdResponse<EpomResponse>> SendRequest(AdRequest request)
    {
        if (Common.InternetReachabilityCallback() == Reachability.None) return AdResponse<EpomResponse>.NotSent(request, "NoConnection");
        if (apps.CurrentConfig == null)
        {
            Common.Error("Quarnel.EpomRequestManager.SendRequest: config is not available");
            return AdResponse<EpomResponse>.NotSent(request, "NoConfig");
        }
        string key = apps.GetPlacementKey(request.Type);
        if (string.IsNullOrEmpty(key))
        {
            Common.Error("Quarnel.EpomRequestManager.SendRequest: no placement key found");
            return AdResponse<EpomResponse>.NotSent(request, "NoPlacementKey");
        }
        // The query is null while the public IP address is unknown. NotSent gives the status
        // Empty, which is replaced here by Error, unlike in the cases above.
        if (_settings.Servers.Ads.Length == 0 || queries.CreateQueryParams(key) is not { } query)
            return AdResponse<EpomResponse>.NotSent(request, "NoAddress") with { Status = ResponseStatus.Error };
        // A path or query in the configured address is replaced, not extended.
        string url = new UriBuilder(_settings.Servers.Ads) { Path = Path }.AddQueryParams(query).Uri.AbsoluteUri;
        return await Ask(request, new FetchRequest(url) { Headers = UserAgentProvider.Headers }, url);
    }

    protected override bool IsValid(EpomResponse payload, string url)
    {
        // The comparison is exact, so 'Native' or a missing type is refused.
        if (payload.Type == NativeType) return true;
        Common.Error("Quarnel.EpomRequestManager.HandleRequestResult: response type is not 'native', it is '{0}', url = '{1}'", payload.Type, url);
        return false;
    }
}
