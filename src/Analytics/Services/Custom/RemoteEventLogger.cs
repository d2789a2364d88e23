namespace QN.Analytics.Custom;

/// <summary>Sends events to the service, many at a time, and reads from its answer how each one went.</summary>
public sealed class RemoteEventLogger(CustomAnalyticsSettings settings, UserIdTracker userIdTracker, AnalyticsStateManager stateManager) : IEventLogger
{
    public void LogEvents(IReadOnlyList<AnalyticsEventState> eventStates, Component context, Action<Guid, EventStatus> eventHandler)
    {
        if (!WebAddress.IsPrivate(settings.Endpoint))
        {
            settings.LogExceptionCallback(new InvalidOperationException(
                $"\"{settings.Endpoint}\" gets no events: they travel over https only, or to this machine."));
            return;
        }
        byte[] body = EventJson.Write(new RawEventBatchRequest(settings.AppId, settings.ApiKey, CreateEvents(eventStates)));
        context.StartRoutine(Send(body, eventStates, eventHandler));
    }

    private RawEventRequest[] CreateEvents(IReadOnlyList<AnalyticsEventState> states)
    {
        DateTimeOffset now = DateTimeOffset.UtcNow;
        return [.. states.Select(state => new RawEventRequest(state.Id, state.EventName, Version: 1, state.SessionId, state.UserId,
            stateManager.PersistentState.IsUserIdDirty, stateManager.RuntimeState.UserIdRevision,
            ClientEventTime: state.EventTime > now ? now : state.EventTime, ClientUploadTime: now, state.EventProperties, state.UserProperties))];
    }

    private IEnumerator<Wait> Send(byte[] body, IReadOnlyList<AnalyticsEventState> states, Action<Guid, EventStatus> eventHandler)
    {
        using var exchange = new HttpExchange(System.Net.Http.HttpMethod.Post, settings.Endpoint + "/EventReceiver/batch") { Body = body };
        exchange.TrySetHeader("Content-Type", "application/json");
        exchange.Send();
        yield return Wait.Until(() => exchange.IsDone);
        try
        {
            HandleRequestResult(exchange, states, eventHandler);
        }
        catch (Exception exception)
        {
            settings.LogExceptionCallback(exception);
        }
    }

    private void HandleRequestResult(HttpExchange exchange, IReadOnlyList<AnalyticsEventState> states, Action<Guid, EventStatus> eventHandler)
    {
        // Of an answer that is an error the log gets no more: it may hold the player's address.
        string error = exchange.Error ?? "", size = $"{exchange.Bytes.Length} bytes";
        if (exchange.Outcome is HttpOutcome.Success or HttpOutcome.ProtocolError)
        {
            if (exchange.Outcome == HttpOutcome.ProtocolError)
                settings.LogFormatCallback(TraceType.Error, "EventLogger.HandleRequestResult: result = {0}, responseCode = {1}, error = {2}, text = {3}",
                    exchange.Outcome, exchange.StatusCode, error, size);
            HandleLogResponse(exchange, error, states, eventHandler);
            return;
        }
        settings.LogFormatCallback(TraceType.Error,
            "EventLogger.HandleRequestResult: result = {0}, responseCode = {1}, error = {2}, text = {3}, isConnectedRightNow = {4}, internetReachability = {5}",
            exchange.Outcome, exchange.StatusCode, error, size, settings.CanSend, SystemInfo.Reachability);
        EventStatusState state = exchange.Outcome == HttpOutcome.ConnectionError ? EventStatusState.ConnectionFailed : EventStatusState.UnknownFailed;
        TellAll(states, new EventStatus(state, exchange.StatusCode, error), eventHandler);
    }

    private void HandleLogResponse(HttpExchange exchange, string error, IReadOnlyList<AnalyticsEventState> states, Action<Guid, EventStatus> eventHandler)
    {
        if (Read(exchange) is not { } response)
        {
            TellAll(states, new EventStatus(EventStatusState.ServerFailed, exchange.StatusCode, error), eventHandler);
            return;
        }
        if (response.UserIds?.TryGetValue(stateManager.RuntimeState.SessionId, out Guid userId) == true)
        {
            stateManager.PersistentState.UserEventCounter = 0;
            userIdTracker.AssignNewUserId(userId);
        }
        if (response.Results == null)
        {
            settings.LogFormatCallback(TraceType.Error, "EventLogger.HandleLogResponse: unexpected null results in response: {0}", exchange.Text);
            return;
        }
        foreach ((string id, RawEventResponse? result) in response.Results)
        {
            if (!Guid.TryParse(id, out Guid eventId)) continue;
            EventStatusState state = result is { Success: true } ? EventStatusState.Success
                : result?.ValidationErrors is { Count: > 0 } ? EventStatusState.ValidationFailed : EventStatusState.ServerFailed;
            Tell(eventId, new EventStatus(state, exchange.StatusCode, error), eventHandler);
        }
    }

    private RawEventBatchResponse? Read(HttpExchange exchange)
    {
        if (exchange.Bytes.Length == 0) return null;
        try
        {
            return EventJson.Read<RawEventBatchResponse>(exchange.Bytes);
        }
        catch (System.Text.Json.JsonException exception)
        {
            settings.LogExceptionCallback(exception);
            return null;
        }
    }

    private void TellAll(IReadOnlyList<AnalyticsEventState> states, EventStatus status, Action<Guid, EventStatus> eventHandler)
    {
        foreach (AnalyticsEventState state in states) Tell(state.Id, status, eventHandler);
    }

    private void Tell(Guid id, EventStatus status, Action<Guid, EventStatus> eventHandler)
    {
        try
        {
            eventHandler(id, status);
        }
        catch (Exception exception)
        {
            settings.LogExceptionCallback(exception);
        }
    }
}
