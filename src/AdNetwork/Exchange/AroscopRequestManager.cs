using System.Text;

namespace Quarnel.VentrixAdNetwork.Internal;

internal sealed class AroscopRequestManager(AdCommonSettings common, AdNetworkSettings settings, Fetch fetch, EndpointManager endpoints, DtoFactory factory)
    : RequestManager<BidResponse>(common, settings, fetch, "Aroscop")
{
    private readonly AdNetworkSettings _settings = settings;

    public override async Task<AdResponse<BidResponse>> SendRequest(AdRequest request)
    {
        if (Common.InternetReachabilityCallback() == Reachability.None) return AdResponse<BidResponse>.NotSent(request, "NoConnection");
        BidRequest bid = factory.CreateCommonRequest(request);
        string url = endpoints.CreateRequestUrl(), json = NetworkJson.WriteReadable(bid);
        // Everything but who asks.
        Common.LogWithoutTruncation(TraceType.Log, $"Quarnel.AroscopRequestManager.SendRequest(url = '{url}')",
            NetworkJson.WriteReadable(bid with { device = bid.device with { ip = null, ifa = "" }, user = new User("") }));
        var headers = new Dictionary<string, string>(UserAgentProvider.Headers) { ["Content-Type"] = "application/json" };
        bool isDebugMode = _settings.IsDebugModeCallback();
        if (isDebugMode) headers["KRITTER-DEBUG-SYSTEM"] = "TRUE";
        return await Ask(request, new FetchRequest(url) { Method = HttpMethod.Post, Body = Encoding.UTF8.GetBytes(json), Headers = headers }, json,
            isDebugMode ? ReadExplanation : null);
    }

    protected override string Describe(string url, string fault, long? status = null) =>
        $"url = '{url}', {(status == null ? fault : $"{fault} ({status})")}";

    // In debug mode the exchange explains itself, and has no ads.
    private (ResponseStatus, BidResponse?) ReadExplanation(string url, string text)
    {
        Common.LogWithoutTruncation(TraceType.Warning, $"Quarnel.AroscopRequestManager.HandleRequestResult(url = '{url}')", text);
        return (ResponseStatus.Empty, null);
    }
}
