namespace Tillory.Autotest;

/// <summary>
/// Keeps what the game logs, on whatever thread, until the test's session takes it. What was logged first comes first. An error in every frame must
/// not fill the memory: then only their number is told.
/// </summary>
public sealed class AutotestLogger : IExtendedLogger
{
    private const string LinePrefix = "[Trace]: ", LineSeparator = "$split";
    private const int MostRecords = 1000;

    private readonly Lock _lock = new();
    private readonly List<string> _lines = [];
    private List<LogRecord> _records = [];
    private int _leftOut;

    public bool IsEmpty
    {
        get
        {
            lock (_lock) return _lines.Count + _records.Count + _leftOut == 0;
        }
    }

    public void TraceMessage(TraceType type, string message)
    {
        if (type != TraceType.Log) Add(new LogRecord(type, message));
        else
            lock (_lock)
            {
                if (_lines.Count < MostRecords) _lines.Add(LinePrefix + message);
                else _leftOut++;
            }
    }

    public void TraceException(Exception exception, bool important) => Add(new LogRecord(TraceType.Exception, exception.Message, exception.StackTrace ?? ""));

    /// <summary>All that came since the last time. Plain lines that follow one another are one record.</summary>
    public List<LogRecord> TakeAll()
    {
        lock (_lock)
        {
            EndLines();
            if (_leftOut > 0) _records.Add(new LogRecord(TraceType.Warning, $"{_leftOut} more records came faster than they could be sent."));
            _leftOut = 0;
            List<LogRecord> taken = _records;
            _records = [];
            return taken;
        }
    }

    private void Add(LogRecord record)
    {
        lock (_lock)
        {
            EndLines();
            if (_records.Count < MostRecords) _records.Add(record);
            else _leftOut++;
        }
    }

    private void EndLines()
    {
        if (_lines.Count == 0) return;
        _records.Add(new LogRecord(TraceType.Log, string.Join(LineSeparator, _lines)));
        _lines.Clear();
    }
}
