/*
 * Finds the player's country by asking a web service and keeps its code for others to read. The
 * constructor subscribes Update to the frames; Update starts Ask when the wait is over and there
 * is a connection, and Ask stores the code. Without a server address or a platform nothing is
 * subscribed, and the code stays empty.
 */
namespace Quarnel.VentrixAdNetwork.Internal;

/// <summary>Asks every half hour until it knows the country.</summary>
internal sealed class GeoResolver : IGeoResolver
{
    private const string Path = "/self";

    private static readonly TimeSpan GeoCheckMinInterval = TimeSpan.FromMinutes(30);

    private readonly AdCommonSettings _common;
    private readonly AdNetworkSettings _settings;
    private readonly AdNetworkHelper _helper;
    private readonly Fetch _fetch;

    /// <summary>
    /// Starts full, so the first frame with a connection asks without a wait.
    /// </summary>
    private double _idleTimer = GeoCheckMinInterval.TotalSeconds;
    private bool _isBusy;

    public GeoResolver(AdCommonSettings common, AdNetworkSettings settings, AdNetworkHelper helper, Fetch fetch)
    {
        (_common, _settings, _helper, _fetch) = (common, settings, helper, fetch);
        if (settings.Servers.Country.Length > 0 && settings.Platform.Length > 0) helper.SubscribeForUpdate(Update);
    }

    public string CountryCode { get; private set; } = "";

    private void Update()
    {
        // The timer stands still during a request, so after a failure the next half hour counts
        // from the answer, not from the question.
        if (CountryCode.Length > 0 || _isBusy) return;
        _idleTimer += Time.UnscaledDelta;
        // A full timer is not reset while offline, so the question goes out in the first frame
        // that has a connection again.
        if (_idleTimer < GeoCheckMinInterval.TotalSeconds || _common.InternetReachabilityCallback() == Reachability.None) return;
        _isBusy = true;
        _idleTimer = 0;
        Ask().Forget(_helper);
    }

    private async Task Ask()
    {
        FetchAnswer answer = await _fetch.Ask(_settings.Servers.Country + Path, nameof(GeoResolver));
        _isBusy = false;
        // Of an answer like '1;DE;DEU;Germany' the third field, DEU, is kept. Too few fields, or a
        // third that is not three ASCII letters, leave the code empty.
        if (!answer.IsSuccess) return;
        // A status, two letters, three letters, the name.
        if (answer.Text.Split(';') is [_, _, { Length: 3 } code, ..] && code.All(char.IsAsciiLetter)) CountryCode = code;
        else _common.Warning("Quarnel.GeoResolver.HandleRequestResult: success, responseCode = {0}, text = '{1}' is invalid response",
            answer.StatusCode, answer.Size);
    }
}
