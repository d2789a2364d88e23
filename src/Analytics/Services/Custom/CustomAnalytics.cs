/*
 * Turns the game's calls into stored events and drives their sending. LogEvent filters by name,
 * raises the event counter, gathers user and event properties and hands them to EventQueue, which
 * keeps the event in memory and has it written to disk. AnalyticsUpdateTrigger calls Update, which
 * lets EventScheduler load old events and send ready ones, and IpResolver look for the address.
 * Queue, tracker and scheduler share one AnalyticsStateManager and through it both state objects.
 * Sessions, revenue and version changes are ordinary events that pass through LogEvent and its
 * white list.
 */
using System.Globalization;

namespace QN.Analytics.Custom;

/// <summary>
/// The client of our own analytics service. Each event lies on the disk before anybody goes on, and leaves it when the service has it:
/// nothing gets lost, and nothing counts twice.
/// </summary>
public sealed class CustomAnalytics : IAnalyticsBackend
{
    private readonly CustomAnalyticsSettings _settings;
    private readonly AnalyticsStateManager _stateManager;
    private readonly EventQueue _queue;
    private readonly UserIdTracker _userIdTracker;
    private readonly EventScheduler _eventScheduler;
    private readonly IpResolver? _ipResolver;

    public CustomAnalytics(CustomAnalyticsSettings settings, Action<Guid> onCustomUserIdChanged)
    {
        _settings = settings;
        // Comes first, because the queue, the tracker and the scheduler below all work on the
        // state it has loaded.
        _stateManager = new AnalyticsStateManager(settings);
        _queue = new EventQueue(settings, _stateManager);
        _userIdTracker = new UserIdTracker(_stateManager, onCustomUserIdChanged);
        AnalyticsUpdateTrigger trigger = settings.Context.Add<AnalyticsUpdateTrigger>();
        trigger.Init(this);
        _eventScheduler = new EventScheduler(settings, trigger, _stateManager, _queue, new RemoteEventLogger(settings, _userIdTracker, _stateManager));
        if (settings.IpEchoAddress.Length > 0) _ipResolver = new IpResolver(settings, trigger, OnIpDetected);
        // An id known from an earlier run is announced at once, without waiting for the service.
        if (Persistent.UserId is { } known) onCustomUserIdChanged(known);
    }

    public Guid? UserId => Persistent.UserId;

    public TimeSpan TimeToFlush
    {
        get
        {
            // Ten seconds after a flush, 20 of the 30 seconds are left; after 45 seconds the
            // difference is negative and the answer is zero.
            TimeSpan left = Runtime.LastFlushTime + _settings.DefaultFlushInterval - DateTimeOffset.UtcNow;
            return left > TimeSpan.Zero ? left : TimeSpan.Zero;
        }
    }

    /// <summary>Events that lie on the disk.</summary>
    public int QueueSize => _stateManager.GetPersistedEvents().Count;

    private CustomAnalyticsPersistentState Persistent => _stateManager.PersistentState;

    private CustomAnalyticsRuntimeState Runtime => _stateManager.RuntimeState;

    public void LogEvent(string name, Dictionary<string, object?>? properties, Guid correlationId) => LogEvent(name, properties, Guid.Empty, correlationId);

    /// <param name="customSessionId">Empty for the session of now.</param>
    public void LogEvent(string name, Dictionary<string, object?>? properties, Guid customSessionId, Guid customCorrelationId) => Guard(() =>
    {
        if (string.IsNullOrEmpty(name))
        {
            _settings.LogFormatCallback(TraceType.Error, "CustomAnalytics.LogEvent: trying to log event with empty name");
            return;
        }
        // A refused name returns before the counter moves, so user_event_counter numbers only
        // accepted events.
        if (!_settings.WhiteListAllEvents && !_settings.WhiteListedEvents.Contains(name)) return;
        // Raised and saved before the event is built: the event carries its own number, and a
        // later run counts on from there.
        Persistent.UserEventCounter++;
        Runtime.UserProperties["user_event_counter"] = ToText(Persistent.UserEventCounter);
        _stateManager.SavePersistentState();
        _queue.Enqueue(name, customSessionId == Guid.Empty ? Runtime.SessionId : customSessionId, Persistent.UserId, CollectUserProperties(),
            CollectEventProperties(properties, customCorrelationId));
    });

    /// <summary>
    /// Reaches the events logged from now on; those already in the queue hold their own copy of the
    /// properties.
    /// </summary>
    public void SetUserProperty(string name, string value) => Guard(() =>
    {
        if (string.IsNullOrEmpty(name))
        {
            _settings.LogFormatCallback(TraceType.Error, "CustomAnalytics.SetUserProperty: trying to set property with empty name");
            return;
        }
        _userIdTracker.TryMarkUserIdAsDirty(name, value);
        Runtime.UserProperties[name] = value;
    });

    /// <summary>
    /// The given properties are copied first, so the caller's dictionary stays as it is, and a key
    /// of the same name, such as price, is overwritten by the argument.
    /// </summary>
    public void LogRevenue(
        string productId, int quantity, float price, string receipt, string signature, string revenueType, Dictionary<string, object?>? eventProperties,
        bool isVerified) =>
        LogEvent(isVerified ? "Revenue (Verified)" : "Revenue (Unverified)", new Dictionary<string, object?>(eventProperties ?? [])
        {
            ["productId"] = productId,
            ["quantity"] = quantity,
            ["price"] = price,
            ["receipt"] = receipt,
            ["signature"] = signature,
            ["revenueType"] = revenueType,
            ["isVerified"] = isVerified,
        }, Guid.Empty);

    /// <summary>Tells of an update since the last start.</summary>
    public void TryLogUpdateVersion()
    {
        string? last = Persistent.LastTrackedVersion;
        if (last == _settings.AppVersion) return;
        // On the first start nothing was tracked yet, so the versions are stored without an event.
        // After 1.0, a start with 1.1 logs previous_version 1.0 and current_version 1.1.
        if (!string.IsNullOrEmpty(last))
            LogEvent("update_version", new Dictionary<string, object?> { ["current_version"] = _settings.AppVersion, ["previous_version"] = last }, Guid.Empty);
        // Set only while empty, so later updates do not change it.
        if (string.IsNullOrEmpty(Persistent.StartVersion)) Persistent.StartVersion = _settings.AppVersion;
        Persistent.LastTrackedVersion = _settings.AppVersion;
        _stateManager.SavePersistentState();
    }

    public void StartNewSession(DateTime time, Guid customCorrelationId)
    {
        // A second start in one run is a session of its own.
        if (Persistent.LastSessionId == Runtime.SessionId) Runtime.SessionId = Guid.NewGuid();
        LogSession("start_session", time, Runtime.SessionId, customCorrelationId);
        // Stored so that EndPreviousSession can close this session even in a later run.
        Persistent.LastSessionId = Runtime.SessionId;
        _stateManager.SavePersistentState();
    }

    public void EndPreviousSession(DateTime time, Guid customCorrelationId)
    {
        if (Persistent.LastSessionId == Guid.Empty)
        {
            _settings.LogFormatCallback(TraceType.Warning, "CustomAnalytics.EndPreviousSession: no previous session found");
            return;
        }
        // Takes the stored id and not Runtime.SessionId, because the session may belong to an
        // earlier run.
        LogSession("end_session", time, Persistent.LastSessionId, customCorrelationId);
        Persistent.LastSessionId = Guid.Empty;
        // Raised after the event is logged, so start and end of one session carry the same index:
        // 4 and 4, then 5 for the next start.
        Persistent.LastSessionIndex++;
        _stateManager.SavePersistentState();
    }

    public void OnIpDetected(string ipAddress) => SetUserProperty("ip", ipAddress);

    internal void Update()
    {
        _eventScheduler.Update();
        _ipResolver?.Update();
    }

    private static string ToText(int number) => number.ToString(CultureInfo.InvariantCulture);

    private void LogSession(string name, DateTime time, Guid session, Guid correlationId) => LogEvent(name, new Dictionary<string, object?>
    {
        ["session_time"] = time,
        ["session_id"] = session,
        ["session_index"] = Persistent.LastSessionIndex,
    }, session, correlationId);

    /// <summary>What the game has said of the player counts before what the machine says.</summary>
    private Dictionary<string, string?> CollectUserProperties()
    {
        // This is the shared dictionary itself: facts and defaults put in here stay for the rest
        // of the run, so a device fact is asked for once and not for each event.
        Dictionary<string, string?> properties = Runtime.UserProperties;
        foreach ((string fact, Func<string> value) in DeviceFacts.All)
            if (!properties.ContainsKey(fact)) properties[fact] = value();
        properties.TryAdd("store", _settings.Store);
        properties.TryAdd("version", _settings.AppVersion);
        properties.TryAdd("start_version", string.IsNullOrEmpty(Persistent.StartVersion) ? _settings.AppVersion : Persistent.StartVersion);
        properties.TryAdd("first_seen", StringSerializer.GetInvariantCultureSafeString(Persistent.FirstSeen));
        // This and the queue size change between events, so they are written anew each time. The
        // event being logged is not yet part of TotalSize.
        properties["session_index"] = ToText(Persistent.LastSessionIndex);
        properties["ca_queue_size"] = ToText(_queue.TotalSize);
        if (!string.IsNullOrEmpty(Persistent.LastUploadError)) properties["ca_last_upload_error"] = Persistent.LastUploadError;
        // A copy, since later events and SetUserProperty go on changing the shared dictionary.
        return new Dictionary<string, string?>(properties);
    }

    private static Dictionary<string, string> CollectEventProperties(Dictionary<string, object?>? given, Guid correlationId)
    {
        var properties = new Dictionary<string, string>((given?.Count ?? 0) + 1);
        foreach ((string name, object? value) in given ?? []) properties[name] = StringSerializer.GetInvariantCultureSafeString(value);
        // Put in last, so it wins over a given property of the same name.
        if (correlationId != Guid.Empty) properties["custom_correlation_id"] = correlationId.ToString();
        return properties;
    }

    /// <summary>
    /// While IsEnabled answers false, logging events and setting properties do nothing. Exceptions
    /// from the action are reported and do not reach the caller.
    /// </summary>
    private void Guard(Action action)
    {
        if (!_settings.IsEnabled()) return;
        try
        {
            action();
        }
        catch (Exception exception)
        {
            _settings.LogExceptionCallback(exception);
        }
    }
}
