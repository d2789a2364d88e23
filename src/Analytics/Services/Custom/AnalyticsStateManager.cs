/*
 * Stores the client's state and its waiting events as JSON under the data folder, one file per
 * event, named by the event's id. The constructor loads the state; after that the queue saves and
 * deletes events, and the scheduler lists and reads back what earlier runs left. Both state
 * objects are shared and changed in place, so whoever changes PersistentState must also call
 * SavePersistentState. Reads and writes run inside Guard: a failure goes to LogExceptionCallback,
 * and the caller gets null, an incomplete list or the old state instead of an exception.
 */
using System.Globalization;
using QN.Analytics.Custom.Exceptions;

namespace QN.Analytics.Custom;

/// <summary>
/// Keeps what the client remembers in one file, and each event that waits in another, so that a crash costs nothing. When too many wait, the oldest go.
/// </summary>
public sealed class AnalyticsStateManager
{
    private const string PersistentRootPath = "Analytics", PersistentStateFileName = "state.json", EventCachePath = "Cache";
    private const int Uncounted = -1;

    private readonly CustomAnalyticsSettings _settings;
    private readonly string _root = Path.Combine(AppPaths.Data, PersistentRootPath);
    private readonly string _cache;
    /// <summary>
    /// Uncounted until the first SaveEvent counts the files. From then on saves and deletes adjust
    /// it, so the folder need not be listed for each event.
    /// </summary>
    private int _persistedEventCount = Uncounted;

    public AnalyticsStateManager(CustomAnalyticsSettings settings)
    {
        _settings = settings;
        _cache = Path.Combine(_root, EventCachePath);
        if (Directory.Exists(_root)) Guard(HideFromOthers);
        LoadPersistentState();
    }

    public CustomAnalyticsPersistentState PersistentState { get; private set; } = new();

    public CustomAnalyticsRuntimeState RuntimeState { get; } = new();

    public void SavePersistentState() => Guard(() => Write(_root, PersistentStateFileName, EventJson.Write(PersistentState)));

    /// <summary>
    /// Takes only file names that parse as a Guid, so a leftover .part file is passed over. A
    /// missing folder gives an empty list.
    /// </summary>
    public IReadOnlyList<Guid> GetPersistedEvents()
    {
        List<Guid> events = [];
        Guard(() =>
        {
            if (!Directory.Exists(_cache)) return;
            foreach (string file in Directory.EnumerateFiles(_cache))
                if (Guid.TryParse(Path.GetFileName(file), out Guid id) && id != Guid.Empty) events.Add(id);
        });
        return events;
    }

    /// <summary>Null when it is gone, or cannot be read.</summary>
    public AnalyticsEventState? LoadEvent(Guid id)
    {
        AnalyticsEventState? state = null;
        Guard(() =>
        {
            string path = PathOf(id);
            if (File.Exists(path)) state = EventJson.Read<AnalyticsEventState>(File.ReadAllBytes(path));
        });
        return state;
    }

    /// <summary>
    /// Makes room first and only then looks whether the file exists, because trimming may just have
    /// deleted it. The count grows after the write, so a failed write leaves it as it was.
    /// </summary>
    public void SaveEvent(AnalyticsEventState state) => Guard(() =>
    {
        EnsureEventQueueCapacity();
        bool isNew = !File.Exists(PathOf(state.Id));
        Write(_cache, NameOf(state.Id), EventJson.Write(state));
        if (isNew) _persistedEventCount++;
        // What failed and was written anew is as old as before.
        else File.SetLastWriteTimeUtc(PathOf(state.Id), state.EventTime.UtcDateTime);
    });

    public void DeleteEvent(Guid id) => Guard(() =>
    {
        if (Directory.Exists(_cache)) File.Delete(PathOf(id));
        if (_persistedEventCount > 0) _persistedEventCount--;
    });

    private static string NameOf(Guid id) => id.ToString("D", CultureInfo.InvariantCulture);

    // Whole or not at all. Nobody waits for the disk: after a power cut an event may be missing, but none is half there.
    private void Write(string folder, string name, byte[] contents)
    {
        string path = Path.Combine(folder, name), partial = path + ".part";
        try
        {
            File.WriteAllBytes(partial, contents);
        }
        catch (DirectoryNotFoundException)
        {
            // This makes the parents too, so _root exists when its rights are set. The inner Guard
            // lets the write go on even if they cannot be set.
            Directory.CreateDirectory(folder);
            Guard(HideFromOthers);
            File.WriteAllBytes(partial, contents);
        }
        File.Move(partial, path, true);
    }

    /// <summary>Events tell where the player is: only the folder's owner may open it.</summary>
    private void HideFromOthers()
    {
        if (!OperatingSystem.IsWindows()) File.SetUnixFileMode(_root, UnixFileMode.UserRead | UnixFileMode.UserWrite | UnixFileMode.UserExecute);
    }

    private string PathOf(Guid id) => Path.Combine(_cache, NameOf(id));

    /// <summary>
    /// Without a file, or with one that cannot be read, the state from the property initializer
    /// stays, because a failure comes before the assignment.
    /// </summary>
    private void LoadPersistentState() => Guard(() =>
    {
        string path = Path.Combine(_root, PersistentStateFileName);
        if (!File.Exists(path)) return;
        PersistentState = EventJson.Read<CustomAnalyticsPersistentState>(File.ReadAllBytes(path))
            ?? throw new InvalidDataException($"{path} holds nothing. The client begins anew.");
        if (PersistentState.IsUserIdDirty) RuntimeState.UserIdRevision++;
    });

    private void EnsureEventQueueCapacity()
    {
        if (_persistedEventCount == Uncounted) _persistedEventCount = GetPersistedEvents().Count;
        if (_persistedEventCount < _settings.QueueSizeHardLimit) return;
        // Leaves room for HardLimitTrimSize events, counting the one about to be saved: with 2000
        // stored, 2000 + 50 - 2000 + 1 = 51 go, 1949 stay, and the new one makes 1950.
        int outdated = Math.Min(_persistedEventCount + _settings.HardLimitTrimSize - _settings.QueueSizeHardLimit + 1, _persistedEventCount);
        string message = "AnalyticsStateManager.EnsureEventQueueCapacity: "
            + $"QueueSizeHardLimit reached ({_persistedEventCount} events stored), should remove {outdated} outdated events";
        _settings.LogFormatCallback(TraceType.Warning, "{0}", message);
        _settings.LogExceptionCallback(new QueueOverflowException(message));
        // Age is the write time, which SaveEvent sets back to the event time when it rewrites a
        // file. DeleteEvent has its own Guard, so one failure does not stop the rest, and it
        // lowers the count itself.
        foreach (Guid id in GetPersistedEvents().OrderBy(id => File.GetLastWriteTimeUtc(PathOf(id))).Take(outdated).ToArray()) DeleteEvent(id);
    }

    private void Guard(Action action)
    {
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
