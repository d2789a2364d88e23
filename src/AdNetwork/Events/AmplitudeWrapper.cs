/*
 * Sends analytics events to the event server, one request for each. LogEvent asks the filter: a
 * wanted event is sent, an unwanted one dropped, and one that cannot be judged yet goes into
 * _scheduled as a finished request body. The queue is looked at again on a timer driven by the
 * helper's updates, and before each wanted event, and is then sent or dropped as a whole.
 */
using System.Runtime.InteropServices;
using System.Text;

namespace Quarnel.VentrixAdNetwork.Internal;

/// <summary>Sends events, each by itself. Those whose fate is not decided yet wait, as they were.</summary>
internal sealed class AmplitudeWrapper
{
    private const string Path = "/2/httpapi";
    private const float CheckInterval = 15;

    private readonly AdCommonSettings _common;
    private readonly AdNetworkSettings _settings;
    private readonly AdNetworkHelper _helper;
    private readonly UserDetector _user;
    private readonly AmplitudeFilter _filter;
    private readonly Fetch _fetch;

    /// <summary>
    /// Shared by all events. CreateRequest writes it out at once, so a property changed later does
    /// not alter an event that waits.
    /// </summary>
    private readonly Dictionary<string, string> _userProperties = [];
    private readonly Queue<byte[]> _scheduled = [];
    private long _sessionId;
    private float _checkTimer;

    public AmplitudeWrapper(AdCommonSettings common, AdNetworkSettings settings, AdNetworkHelper helper, UserDetector user, AmplitudeFilter filter, Fetch fetch)
    {
        (_common, _settings, _helper, _user, _filter, _fetch) = (common, settings, helper, user, filter, fetch);
        helper.SubscribeForUpdate(TryCheckScheduledEvents);
    }

    public void SetUserProperty(string name, string value) => _userProperties[name] = value;

    /// <summary>Whether it is off our hands: sent, waiting, or not wanted.</summary>
    public async Task<bool> LogEvent(string eventName, IReadOnlyDictionary<string, object> properties)
    {
        // Without a server the event counts as done, and callers do not try it again.
        if (_settings.Servers.Events.Length == 0) return true;
        if (_filter.CanSendEvent() is not { } isWanted)
        {
            // The log leaves out the address and the pieces of the request, but the queued event
            // keeps them.
            _common.Warning("Quarnel.AmplitudeWrapper.LogEvent: eventName: '{0}', parameters: {1}, country code is not certain for now, "
                + "so schedule event for later", eventName,
                NetworkJson.Write(properties.Where(static property => !SaysWhoAsked(property.Key)).ToDictionary()));
            _scheduled.Enqueue(CreateRequest(eventName, properties));
            return true;
        }
        if (!isWanted) return true;
        CheckScheduledEvents();
        return await SendEvent(CreateRequest(eventName, properties));
    }

    private static bool SaysWhoAsked(string property) => property == "url" || property.StartsWith("request_", StringComparison.Ordinal);

    private void TryCheckScheduledEvents()
    {
        _checkTimer += Time.UnscaledDelta;
        if (_checkTimer < CheckInterval) return;
        // Set to zero, not lowered by the interval: at 15.2 seconds the extra 0.2 are lost.
        _checkTimer = 0;
        CheckScheduledEvents();
    }

    private void CheckScheduledEvents()
    {
        if (_scheduled.Count == 0) return;
        if (_filter.CanSendEvent() is not { } isWanted)
        {
            _common.Warning("Quarnel.AmplitudeWrapper.ForceCheckScheduledEvents: still uncertain");
            return;
        }
        // The queue is emptied either way; if the events turn out to be unwanted, they are dropped
        // unsent. A body is not put back when sending fails.
        while (_scheduled.TryDequeue(out byte[]? body))
            if (isWanted) SendEvent(body).Forget(_helper);
    }

    private byte[] CreateRequest(string eventName, IReadOnlyDictionary<string, object> properties)
    {
        string userId = _user.AdvertisingId;
        if (userId.Length == 0) _common.Warning("Quarnel.AmplitudeWrapper.EnrichEvent: UserID is empty");
        _userProperties["user_id"] = userId;
        // The session is named after the time of its first event, in milliseconds, and keeps that
        // number for all later ones.
        if (_sessionId < 1) _sessionId = Time.Calendar.GetUtcNow().ToUnixTimeMilliseconds();
        // An empty ID becomes null, which WriteWithoutNulls leaves out, while the user property
        // above keeps the empty text.
        var sent = new AmplitudeEvent(userId.Length == 0 ? null : userId, eventName, _userProperties, properties, SystemInfo.DeviceId, "$remote",
            PlatformDetector.GetPlatform().ToString(), RuntimeInformation.OSDescription, _sessionId);
        string key = _settings.IsQa ? _settings.AmplitudeApiKeyQa : _settings.AmplitudeApiKeyProd;
        return Encoding.UTF8.GetBytes(NetworkJson.WriteWithoutNulls(new AmplitudeEventHolder(key, [sent])));
    }

    private async Task<bool> SendEvent(byte[] body)
    {
        FetchAnswer answer = await _fetch.Ask(new FetchRequest(_settings.Servers.Events + Path) { Method = HttpMethod.Post, Body = body });
        if (!answer.IsSuccess) _common.Warning("Quarnel.AmplitudeWrapper.OnSendEvent: responseCode = {0}, text = '{1}'", answer.StatusCode, answer.Size);
        return answer.IsSuccess;
    }
}
