/*
 * Holds waiting events in memory in the order of insertion and has AnalyticsStateManager save and
 * delete their files. An event stays in the dictionary while it is on its way: TryDequeue only
 * marks it. Afterwards EventScheduler calls either ReturnToQueue, which clears the mark and saves
 * the event again, or Discard, which removes it with its file. Before a return the scheduler
 * raises the retry count kept here, from which the next wait is computed.
 */
namespace QN.Analytics.Custom;

/// <summary>The events that wait, in the order in which they happened. One that failed waits longer each time.</summary>
public sealed class EventQueue(CustomAnalyticsSettings settings, AnalyticsStateManager stateManager)
{
    private readonly OrderedDictionary<Guid, EventUseState> _events = [];
    /// <summary>
    /// Counts failures of this run only. It is not saved, so a failed event read back in a later
    /// run starts at zero and need not wait.
    /// </summary>
    private readonly Dictionary<Guid, int> _currentSessionRetryCounts = [];

    /// <summary>Those on their way included.</summary>
    public int TotalSize => _events.Count;

    public void Enqueue(string eventName, Guid sessionId, Guid? userId, Dictionary<string, string?> userProperties, Dictionary<string, string> eventProperties)
    {
        DateTimeOffset now = DateTimeOffset.UtcNow;
        var state = new AnalyticsEventState
        {
            Id = Guid.NewGuid(),
            EventName = eventName,
            SessionId = sessionId,
            UserId = userId,
            EventTime = now,
            LastRequestTime = now,
            UserProperties = userProperties,
            EventProperties = eventProperties,
        };
        Enqueue(state);
        stateManager.SaveEvent(state);
    }

    /// <summary>
    /// Setting an existing key keeps its place, so a returned event stands where it stood before,
    /// with its mark cleared.
    /// </summary>
    public void Enqueue(AnalyticsEventState state) => _events[state.Id] = new EventUseState(state, IsUsed: false);

    /// <summary>Those that it answers are on their way from now on.</summary>
    public List<AnalyticsEventState> TryDequeue(DateTimeOffset readyForTime, int maxCount, HashSet<Guid> skipEventIds)
    {
        List<AnalyticsEventState> taken = [];
        for (int i = 0; i < _events.Count && taken.Count < maxCount; i++)
        {
            EventUseState entry = _events.GetAt(i).Value;
            if (!IsReady(entry, readyForTime, skipEventIds)) continue;
            // Replaces the value without moving any entry, so the index stays right while the loop
            // goes on.
            _events.SetAt(i, entry with { IsUsed = true });
            taken.Add(entry.State);
        }
        return taken;
    }

    /// <summary>
    /// Uses the same test as TryDequeue, so it tells how many that method could take if it had no
    /// maximum.
    /// </summary>
    public int GetUnusedCount(DateTimeOffset readyForTime, HashSet<Guid> skipEventIds)
    {
        int count = 0;
        for (int i = 0; i < _events.Count; i++)
            if (IsReady(_events.GetAt(i).Value, readyForTime, skipEventIds)) count++;
        return count;
    }

    public AnalyticsEventState? Lookup(Guid id) => _events.TryGetValue(id, out EventUseState entry) ? entry.State : null;

    public void ReturnToQueue(Guid id)
    {
        if (Lookup(id) is not { } state) return;
        Enqueue(state);
        stateManager.SaveEvent(state);
    }

    public void Discard(Guid id)
    {
        stateManager.DeleteEvent(id);
        _events.Remove(id);
        _currentSessionRetryCounts.Remove(id);
    }

    public void AdvanceCurrentSessionRetryCount(Guid id) => _currentSessionRetryCounts[id] = GetCurrentSessionRetryCount(id) + 1;

    public int GetCurrentSessionRetryCount(Guid id) => _currentSessionRetryCounts.GetValueOrDefault(id);

    public bool IsEventReadyForTime(AnalyticsEventState state, DateTimeOffset time) =>
        state.LastRequestTime + GetNextRequestDelay(GetCurrentSessionRetryCount(state.Id), state.IsLastConnectionError) <= time;

    /// <summary>
    /// The wait grows by the factor e with each failure: on the 2 second base, one failure gives
    /// 5437 ms and three give 40171 ms; on the 10 second base, one gives 27183 ms.
    /// </summary>
    public TimeSpan GetNextRequestDelay(int retryCount, bool isLastConnectionError)
    {
        if (retryCount == 0) return TimeSpan.Zero;
        TimeSpan wait = isLastConnectionError ? settings.BaseRetryConnectionDelay : settings.BaseRetryCommonDelay;
        return TimeSpan.FromMilliseconds(Math.Round(Math.Exp(retryCount) * wait.TotalMilliseconds));
    }

    private bool IsReady(EventUseState entry, DateTimeOffset time, HashSet<Guid> skipEventIds) =>
        !entry.IsUsed && !skipEventIds.Contains(entry.State.Id) && IsEventReadyForTime(entry.State, time);

    /// <param name="IsUsed">It is on its way.</param>
    private readonly record struct EventUseState(AnalyticsEventState State, bool IsUsed);
}
