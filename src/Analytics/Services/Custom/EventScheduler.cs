/*
 * Reads stored events back at the start of a run, hands ready ones to the logger in batches and
 * decides on each answer. Update sends nothing until the list of files is used up; then it
 * dequeues a batch, and the logger reports each outcome to OnEventSent. Success discards the
 * event. A failure raises RetryCount, and the event returns to the queue, is set aside for the
 * rest of the run, or is dropped with a report, depending on the limit for that outcome and on the
 * event's session.
 */
using System.Globalization;
using QN.Analytics.Custom.Exceptions;

namespace QN.Analytics.Custom;

/// <summary>
/// Looks once a frame whether events should go out: many at once, or a few when some time has passed. One that fails is tried again,
/// in this run and in the next, and then given up.
/// </summary>
public sealed class EventScheduler(
    CustomAnalyticsSettings settings, Component context, AnalyticsStateManager stateManager, EventQueue queue, IEventLogger logger)
{
    /// <summary>
    /// Events that used up their tries in their own session. Held in memory only, so the next run
    /// takes them up again.
    /// </summary>
    private readonly HashSet<Guid> _currentSessionSkipEventIds = [];
    private Queue<Guid>? _preloadEventQueue;
    private bool _isEventsPreloaded;

    private enum ReturnToQueueResult
    {
        NoStateFound,
        MaxRetryCountReachedInNextSession,
        Return,
    }

    public void Update()
    {
        // Loading stands first, so it goes on even while nothing can be sent.
        if (!TryPreloadEvents() || !settings.CanSend || !settings.IsEnabled()) return;
        DateTimeOffset now = DateTimeOffset.UtcNow;
        int ready = queue.GetUnusedCount(now, _currentSessionSkipEventIds);
        // More than 30 ready events go at once; fewer wait for the interval. With 100 ready, three
        // frames in a row send 30 each, and the last 10 wait until 30 seconds have passed since
        // the last flush.
        if (ready == 0 || ready <= settings.MaxBatchSize && now <= stateManager.RuntimeState.LastFlushTime + settings.DefaultFlushInterval) return;
        logger.LogEvents(queue.TryDequeue(now, settings.MaxBatchSize, _currentSessionSkipEventIds), context, OnEventSent);
        stateManager.RuntimeState.LastFlushTime = now;
    }

    public void OnEventSent(Guid id, EventStatus status)
    {
        (string error, int limit, bool isConnectionError)? outcome = status.State switch
        {
            EventStatusState.Success => ("", 0, false),
            EventStatusState.ValidationFailed => ("invalid", settings.ValidationRetryCount, false),
            EventStatusState.ServerFailed =>
                (string.Create(CultureInfo.InvariantCulture, $"server {status.ResponseCode}"), settings.ServerErrorRetryCount, false),
            EventStatusState.ConnectionFailed => ("connection", settings.ConnectionErrorRetryCount, true),
            EventStatusState.UnknownFailed => ("unknown", settings.ServerErrorRetryCount, false),
            _ => null,
        };
        // The event stays marked as on its way and its file stays too, so it is sent again only in
        // a later run.
        if (outcome is not { } known)
        {
            settings.LogFormatCallback(TraceType.Error, "EventScheduler.OnEventSent: unknown status {0}", status);
            return;
        }
        stateManager.PersistentState.LastUploadError = known.error;
        if (status.State == EventStatusState.Success)
        {
            queue.Discard(id);
            return;
        }
        ReturnToQueueResult result = ReturnToQueueOrDiscard(id, known.limit, known.isConnectionError);
        if (result != ReturnToQueueResult.Return) Report(id, status, result, known.limit);
    }

    /// <summary>One file a frame, so that a long list holds nobody up. True when all are there.</summary>
    private bool TryPreloadEvents()
    {
        if (_isEventsPreloaded) return true;
        _preloadEventQueue ??= new Queue<Guid>(stateManager.GetPersistedEvents());
        // With three files, the first three calls take one each and answer false; the fourth finds
        // the list empty and answers true.
        if (!_preloadEventQueue.TryDequeue(out Guid id)) return _isEventsPreloaded = true;
        // An event logged in this run may be on the list as well, and then the one in memory is
        // kept. One that cannot be read is passed over.
        if (queue.Lookup(id) == null && stateManager.LoadEvent(id) is { } state) queue.Enqueue(state);
        return false;
    }

    private ReturnToQueueResult ReturnToQueueOrDiscard(Guid id, int limit, bool isConnectionError)
    {
        if (queue.Lookup(id) is not { } state)
        {
            settings.LogFormatCallback(TraceType.Error, "EventScheduler.ReturnToQueueOrDiscard: no event state found for event {0}, discard it", id);
            queue.Discard(id);
            return ReturnToQueueResult.NoStateFound;
        }
        state.RetryCount++;
        // One count serves all kinds of failure. With the validation limit of 2, the second
        // failure in the event's own session sets it aside with a count of zero; a later run gives
        // it two more tries and then discards it.
        if (state.RetryCount >= limit)
        {
            // An end_session event for an earlier run's session carries that old id, so it is
            // dropped the first time it reaches a limit.
            if (state.SessionId != stateManager.RuntimeState.SessionId)
            {
                queue.Discard(id);
                return ReturnToQueueResult.MaxRetryCountReachedInNextSession;
            }
            _currentSessionSkipEventIds.Add(id);
            state.RetryCount = 0;
        }
        // The next wait is reckoned from these two values, and they must be set before
        // ReturnToQueue writes the file.
        state.LastRequestTime = DateTimeOffset.UtcNow;
        state.IsLastConnectionError = isConnectionError;
        queue.AdvanceCurrentSessionRetryCount(id);
        queue.ReturnToQueue(id);
        return ReturnToQueueResult.Return;
    }

    private void Report(Guid id, EventStatus status, ReturnToQueueResult result, int limit)
    {
        string what = status.State switch
        {
            EventStatusState.ValidationFailed => "validation failed",
            EventStatusState.ConnectionFailed => "server connection error happens",
            _ => "server / unknown error happens",
        };
        string message = $"EventScheduler.OnEventSent: event {id} {what}, discard it (error = {status.Error}, result = {result}, {limit} max retries)";
        settings.LogFormatCallback(TraceType.Error, "{0}", message);
        settings.LogExceptionCallback(status.State switch
        {
            EventStatusState.ValidationFailed => new EventValidationFailedException(message),
            EventStatusState.ConnectionFailed => CreateConnectionReport(status.Error, message),
            _ => new ServerErrorException(message),
        });
    }

    /// <summary>
    /// Goes by phrases in the error text, and the first match wins: a text with both SSL and
    /// timeout counts as SSL. One without a known phrase gives the Other report.
    /// </summary>
    private static Exception CreateConnectionReport(string error, string message)
    {
        if (Has("Cannot resolve")) return new ConnectionErrorCannotResolveHostException(message);
        if (Has("Cannot connect")) return new ConnectionErrorCannotConnectException(message);
        if (Has("SSL")) return new ConnectionErrorSslException(message);
        if (Has("timeout")) return new ConnectionErrorTimeoutException(message);
        return Has("Received no data") ? new ConnectionErrorNoDataException(message) : new ConnectionErrorOtherException(message);

        bool Has(string text) => error.Contains(text, StringComparison.OrdinalIgnoreCase);
    }
}
