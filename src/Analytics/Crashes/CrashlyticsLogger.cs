namespace QN.CrashlyticsSupport;

/// <summary>
/// Brings the log to the crash service. Records come from any thread and wait in a queue; a few of them go out in each frame, in their order.
/// Whatever goes wrong here is told to the console only, or it would come back.
/// </summary>
public class CrashlyticsLogger : IExtendedLogger
{
    private const int MaxCount = 10240;

    private readonly ICrashlytics _service;
    private readonly IReadOnlySet<TraceType>? _traceFilter;
    private readonly bool _recordOnlyImportantExceptions;
    private readonly int _maxCallsPerFrame;
    private readonly string _userIdKey;
    private readonly Queue<MessageExceptionUnion> _queue = new();
    private readonly List<MessageExceptionUnion> _taken = [];
    private readonly Lock _lock = new();
    private volatile bool _isReady;
    private Thread? _mainThread;

    [ThreadStatic] private static bool _isInfoUpdateHappens;

    /// <param name="traceFilter">Null for everything.</param>
    /// <param name="maxCallsPerFrame">0 for all that wait.</param>
    /// <param name="userIdKey">What goes out as the player's id and not as one of the keys.</param>
    public CrashlyticsLogger(
        ICrashlytics service, IReadOnlySet<TraceType>? traceFilter, bool recordOnlyImportantExceptions, int maxCallsPerFrame, string userIdKey, bool verbose)
    {
        _service = service;
        _traceFilter = traceFilter;
        _recordOnlyImportantExceptions = recordOnlyImportantExceptions;
        _maxCallsPerFrame = maxCallsPerFrame;
        _userIdKey = userIdKey;
        EngineContext.AddUpdateCallbackSafe(ForceProcessOnMainThread);
        service.CheckDependencies(verbose, (isReady, status) =>
        {
            _isReady = isReady;
            EngineConsole.Write(ConsoleKind.Log, "", isReady
                ? $"Firebase Crashlytics: dependency status: {status}"
                : $"Firebase Crashlytics: could not resolve all Firebase dependencies: {status}");
        });
    }

    public void TraceMessage(TraceType type, string message)
    {
        if (_traceFilter?.Contains(type) == false) return;
        Enqueue(new MessageExceptionUnion(type, message, null, TakeInfo()));
    }

    public void TraceException(Exception exception, bool important)
    {
        if (!important && _recordOnlyImportantExceptions) return;
        Enqueue(new MessageExceptionUnion(TraceType.Log, "", exception, TakeInfo()));
    }

    /// <summary>Sends what is due in a frame.</summary>
    public void ForceProcessOnMainThread()
    {
        _mainThread ??= Thread.CurrentThread;
        if (!_isReady) return;
        _taken.Clear();
        lock (_lock)
        {
            while (_queue.TryDequeue(out MessageExceptionUnion record))
            {
                _taken.Add(record);
                if (_taken.Count == _maxCallsPerFrame) break;
            }
        }
        foreach (MessageExceptionUnion record in _taken) Guard(() => Send(record));
    }

    /// <summary>What is known of the game at this moment. May run on any thread, and must only hand over its maps.</summary>
    protected virtual ExtendedInfo UpdateInfo() => ExtendedInfo.Empty;

    private static void Guard(Action action)
    {
        try
        {
            action();
        }
        catch (Exception exception)
        {
            EngineConsole.WriteException(exception);
        }
    }

    private void Enqueue(MessageExceptionUnion record)
    {
        lock (_lock)
        {
            if (_queue.Count < MaxCount)
            {
                _queue.Enqueue(record);
                return;
            }
        }
        EngineConsole.WriteError("Failed to enqueue last message, queue is full.");
    }

    // What is logged while the game is asked must not ask the game again.
    private ExtendedInfo TakeInfo()
    {
        if (_isInfoUpdateHappens) return ExtendedInfo.Empty;
        _isInfoUpdateHappens = true;
        ExtendedInfo info = ExtendedInfo.Empty;
        Guard(() =>
        {
            info = UpdateInfo();
            if (_isReady && Thread.CurrentThread == _mainThread) info = ExtendedInfo.ApplyMainThreadKeys(info);
        });
        _isInfoUpdateHappens = false;
        return info;
    }

    private void Send(MessageExceptionUnion record)
    {
        if (record.LogMessage.Length > 0)
        {
            Tell(record.Info);
            _service.Log($"{record.LogType}: {record.LogMessage}");
        }
        else if (record.Exception is { } exception)
        {
            _service.Log(exception.ToString());
            Tell(record.Info);
            _service.LogException(exception);
        }
    }

    private void Tell(ExtendedInfo info)
    {
        foreach ((string key, string value) in ExtendedInfo.ApplyMainThreadKeys(info).IndependentKeyValues) Guard(() => AddKeyValue(key, value));
    }

    private void AddKeyValue(string key, string value)
    {
        if (key == _userIdKey)
        {
            if (value.Length > 0) _service.SetUserId(value);
        }
        else if (key.Length > 0)
        {
            _service.SetCustomKey(key, value);
        }
    }

    private readonly record struct MessageExceptionUnion(TraceType LogType, string LogMessage, Exception? Exception, ExtendedInfo Info);
}
