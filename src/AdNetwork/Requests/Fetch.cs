using System.Diagnostics;
using WebAddress = QN.Web.WebAddress;

namespace Quarnel.VentrixAdNetwork.Internal;

/// <summary>The network's only way to the outside. It never throws: whatever goes wrong is an answer.</summary>
internal sealed class Fetch(AdCommonSettings common, AdNetworkHelper helper, AdNetworkServers servers)
{
    /// <summary>
    /// Addresses come from servers too. Nobody may read along, no file of this machine is one, and only the game's settings lead to the player's own network.
    /// </summary>
    public bool MayAsk(string url) => WebAddress.IsPrivate(url) && new Uri(url) is var address && (!WebAddress.IsNear(address) || servers.AreOn(address.Host));

    public async Task<FetchAnswer> Ask(FetchRequest request)
    {
        if (!MayAsk(request.Url)) return Refuse(request.Url);
        var watch = Stopwatch.StartNew();
        using var exchange = new HttpExchange(request.Method, request.Url)
        {
            Body = request.Body,
            SaveTo = request.SaveTo,
            LongestAnswer = request.Longest,
            MayFollow = address => MayAsk(address.AbsoluteUri),
        };
        foreach ((string name, string value) in request.Headers) exchange.TrySetHeader(name, value);
        exchange.Send();
        // In time that the game sees: a machine that slept for an hour has not waited for an hour.
        double deadline = (int)request.TimeOut > 0 ? Time.UnscaledNow + (int)request.TimeOut : double.PositiveInfinity;
        await Frames.Until(() => exchange.IsDone || Time.UnscaledNow >= deadline || helper.IsDestroyed);
        if (!exchange.IsDone) return Finish(request, watch, new FetchAnswer(HttpOutcome.ConnectionError, 0, "Request timeout", []));
        return Finish(request, watch, new FetchAnswer(exchange.Outcome, exchange.StatusCode, exchange.Error ?? "", exchange.Bytes));
    }

    /// <summary>A plain question. Tells in the name of whoever asks why there is no answer.</summary>
    public async Task<FetchAnswer> Ask(string url, string asker)
    {
        FetchAnswer answer = await Ask(new FetchRequest(url));
        if (answer.IsProtocolError)
            common.Error("Quarnel.{0}.HandleRequestResult: protocol error, responseCode = {1}, text = '{2}'", asker, answer.StatusCode, answer.Size);
        else if (!answer.IsSuccess)
            common.Error("Quarnel.{0}.HandleRequestResult: error (connection? {1})", asker, answer.Outcome == HttpOutcome.ConnectionError);
        return answer;
    }

    private FetchAnswer Refuse(string url)
    {
        common.Error("Quarnel.Fetch.Ask: '{0}' is not asked for: only https addresses are, and those near the player only where the settings name a server",
            Links.WithoutQuery(url));
        return new FetchAnswer(HttpOutcome.DataError, 0, "Refused address", []);
    }

    private FetchAnswer Finish(FetchRequest request, Stopwatch watch, FetchAnswer answer)
    {
        request.Measure?.Timer.Record(request.Measure.Value.Name, watch);
        common.Info("Quarnel.Fetch.Ask: {0} {1}: {2} {3} after {4:F2} s {5}",
            request.Method, Links.WithoutQuery(request.Url), answer.Outcome, answer.StatusCode, watch.Elapsed.TotalSeconds, answer.Error);
        return answer;
    }
}
