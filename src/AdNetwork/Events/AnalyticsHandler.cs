/*
 * Turns what happens to ads, purchases and sessions into named events and hands them to
 * AmplitudeWrapper. The public Send methods gather the properties, and the private Send adds the
 * timer's measurements and does not wait for the outcome. Initialization and install are awaited
 * instead, because their success is remembered. Each way to an event passes through TryPrepare
 * first, which sets the lasting user properties and blocks everything when the app has no config.
 * The session index is raised and saved in the constructor, so it must exist before anybody
 * compares CurrentSessionIndex.
 */
using System.Globalization;
using System.Runtime.CompilerServices;

namespace Quarnel.VentrixAdNetwork.Internal;

/// <summary>Tells the makers what becomes of the network's ads.</summary>
internal sealed class AnalyticsHandler
{
    private const string AdNetworkSource = "epom";
    private const int ChunkLength = 1024;

    private readonly AdCommonSettings _common;
    private readonly AdNetworkHelper _helper;
    private readonly AmplitudeWrapper _wrapper;
    private readonly AppConfigProvider _apps;
    private readonly PersistantStateManager _state;
    private readonly RuntimeState _runtime;

    /// <summary>
    /// Null until the first event asks; then the answer stays for the life of this object.
    /// </summary>
    private bool? _isActive;

    public AnalyticsHandler(AdCommonSettings common, AdNetworkHelper helper, AmplitudeWrapper wrapper, AppConfigProvider apps, PersistantStateManager state,
        RuntimeState runtime)
    {
        (_common, _helper, _wrapper, _apps, _state, _runtime) = (common, helper, wrapper, apps, state, runtime);
        // Without a config the session is not counted. Otherwise a saved index of 4 becomes 5
        // here, and 5 is what this whole run reports.
        if (apps.CurrentConfig == null) return;
        state.Analytics.SessionIndex++;
        state.Save();
    }

    public bool IsInitializedSuccessfully { get; private set; }

    public int CurrentSessionIndex => _state.Analytics.SessionIndex;

    public async Task TrySendInitializationEvent(string userId)
    {
        if (!TryPrepare() || IsInitializedSuccessfully || userId.Length == 0) return;
        // True also means queued or not wanted, so the flag says that the event needs no second
        // try, not that it arrived. The install event is tried even if this one failed.
        if (await LogEvent("initialization", new() { ["ad_network_source"] = AdNetworkSource })) IsInitializedSuccessfully = true;
        await TrySendFirstStartEvent(userId);
    }

    public void SendAdCachedEvent(CompleteAdResponse ad, RequestTimer timer) => Send("ad_cached", timer, new()
    {
        ["ad_type"] = ad.Type.ToString(),
        ["company_id"] = ad.AdCompanyId,
        ["creative_id"] = ad.AdUnitId,
        ["custom_creative_id"] = ad.CustomCreativeId,
        ["placement_id"] = ad.PlacementId,
        ["ad_network_source"] = AdNetworkSource,
    });

    public void SendAdWatchedEvent(CompleteAdResponse ad, bool isClicked, RequestTimer timer) => Send("ad_watched", timer, new()
    {
        ["ad_type"] = ad.Type.ToString(),
        ["company_id"] = ad.AdCompanyId,
        ["creative_id"] = ad.AdUnitId,
        ["custom_creative_id"] = ad.CustomCreativeId,
        ["click"] = isClicked,
        ["from_cache"] = ad.IsCached,
        ["placement_id"] = ad.PlacementId,
        ["ad_network_source"] = AdNetworkSource,
    });

    public void SendAdFailedEvent(CloseReason reason, AdData data, RequestTimer timer, bool isInBackground, bool isFromCache)
    {
        Dictionary<string, object> properties = new()
        {
            ["ad_type"] = data.AdType,
            ["reason"] = reason.ToString(),
            ["background"] = isInBackground,
            ["from_cache"] = isFromCache,
            ["url"] = data.Url,
            ["ad_network_source"] = AdNetworkSource,
        };
        if (!string.IsNullOrEmpty(data.ErrorName)) properties["error_name"] = data.ErrorName;
        // The details stay one property that holds an array, while request and response below get
        // a numbered property for each piece.
        if (!string.IsNullOrEmpty(data.ErrorDetails)) properties["error_details"] = CompactAndSplitStringFieldToChunks(data.ErrorDetails);
        // A request of 2500 letters, not counting white space, gives request_0 and request_1 with
        // 1024 each and request_2 with 452. An empty one adds no property. AmplitudeWrapper knows
        // the prefix "request_" and the name "url" and keeps them out of its log, so a new name
        // must be changed there too.
        foreach ((int index, string chunk) in CompactAndSplitStringFieldToChunks(data.Request).Index()) properties[$"request_{index}"] = chunk;
        foreach ((int index, string chunk) in CompactAndSplitStringFieldToChunks(data.Response).Index()) properties[$"response_{index}"] = chunk;
        Send("ad_failed", timer, properties);
    }

    public void SendRegisterIAPEvent(double price) => Send("RegisteredIAP", null, new() { ["price"] = price });

    public void SendRegisterDLCEvent(string id) => Send("RegisteredDLC", null, new() { ["id"] = id });

    /// <summary>The service cuts off longer texts.</summary>
    private static string[] CompactAndSplitStringFieldToChunks(string text) =>
        [.. text.Where(static letter => !char.IsWhiteSpace(letter)).Chunk(ChunkLength).Select(static chunk => new string(chunk))];

    /// <summary>Decided with the first event, for good.</summary>
    private bool TryPrepare()
    {
        if (_isActive is { } isActive) return isActive;
        _isActive = _apps.CurrentConfig != null;
        if (_apps.CurrentConfig is not { } app)
        {
            _common.Info("Quarnel.AnalyticsHandler: no config provided for platform '{0}'", _apps.CurrentPlatform);
            return false;
        }
        _wrapper.SetUserProperty("project_name", app.Name);
        _wrapper.SetUserProperty("adnetwork_version", UserAgentProvider.Version);
        _wrapper.SetUserProperty("game_version", ProjectContextResolver.Version.ClientVerString);
        // The invariant culture keeps the number's form the same whatever the player's language
        // is.
        _wrapper.SetUserProperty("session_index", CurrentSessionIndex.ToString(CultureInfo.InvariantCulture));
        return true;
    }

    private async Task TrySendFirstStartEvent(string userId)
    {
        AnalyticsState state = _state.Analytics;
        // Sent once for each user ID in a row: if the ID differs from the saved one, the install
        // event goes out again.
        if (state.IsFirstStartEventSent && state.FirstStartUserId == userId) return;
        // On failure nothing is saved, so a later start tries again.
        if (!await LogEvent("install", new() { ["ad_network_source"] = AdNetworkSource })) return;
        (state.FirstStartUserId, state.IsFirstStartEventSent) = (userId, true);
        _state.Save();
    }

    /// <summary>
    /// The compiler fills in operation with the name of the calling method, so the warning tells
    /// which event was skipped.
    /// </summary>
    private void Send(string eventName, RequestTimer? timer, Dictionary<string, object> properties, [CallerMemberName] string operation = "")
    {
        if (!TryPrepare())
        {
            _common.Warning("Quarnel.AnalyticsHandler.{0}: event is skipped, not ready to use yet", operation);
            return;
        }
        // A measurement replaces a property of the same name. Without a timer, as for purchases,
        // nothing is added.
        foreach ((string name, float seconds) in timer?.Collect() ?? new Dictionary<string, float>()) properties[name] = seconds;
        LogEvent(eventName, properties).Forget(_helper);
    }

    private async Task<bool> LogEvent(string eventName, Dictionary<string, object> properties)
    {
        // Set anew for each event, as the status changes while the game runs. An event that has to
        // wait keeps the status it was logged with.
        _wrapper.SetUserProperty("ventrix_status", _runtime.Status.ToString());
        return await _wrapper.LogEvent(eventName, properties);
    }
}
