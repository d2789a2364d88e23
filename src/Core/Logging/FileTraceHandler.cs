using System.Globalization;
using System.Text;

namespace QN.Utils.Logger;

/// <summary>
/// Writes a log file of this session. Plain records wait for the next flush, or for a record that matters more, so that the frequent kind
/// costs no file access. Any thread may log. A file that cannot be written never troubles those who log.
/// </summary>
public sealed class FileTraceHandler : ITraceHandler
{
    private readonly Lock _lock = new();
    private readonly Queue<(int Tag, TraceType Type, string Message)> _waiting = new();
    private readonly StringBuilder _text = new(1000);
    private readonly LogTagUtility _tags;
    private readonly string _version;
    private readonly TimeProvider _clock;
    private bool _failed;

    public FileTraceHandler(LogTagUtility tags, string version, string folder, TimeProvider? clock = null)
    {
        _tags = tags;
        _version = version;
        _clock = clock ?? TimeProvider.System;
        DateTimeOffset now = _clock.GetLocalNow();
        FilePath = Path.Combine(folder, $"QN_Log_{version}_{now.Hour}_{now.Minute}_{now.Second}.log");
    }

    public string FilePath { get; }

    public void Init()
    {
        lock (_lock)
        {
            _text.AppendLine();
            AddSessionLine("START SESSION. v" + _version);
            Write();
        }
        FileTraceKeeper.Keep(this);
    }

    public void Trace(int tag, TraceType type, EngineObject? context, string message) => Trace(tag, type, message);

    public void Trace(int tag, TraceType type, string message)
    {
        lock (_lock)
        {
            _waiting.Enqueue((tag, type, message));
            if (type != TraceType.Log) Flush();
        }
    }

    public void TraceException(Exception exception, bool important) =>
        Trace(LogTag.Utils, TraceType.Exception, $"Exception (important: {important}): '{exception}'");

    public void Flush()
    {
        lock (_lock)
        {
            while (_waiting.TryDequeue(out (int Tag, TraceType Type, string Message) record))
            {
                string time = _clock.GetLocalNow().ToString("T", CultureInfo.CurrentCulture);
                _text.AppendLine($"[D:] {time}; [Tg:] {_tags.GetName(record.Tag)}; [Tp:] {record.Type.ConvertToString()}; [M:] "
                    + EngineConsole.WithoutControls(record.Message));
            }
            Write();
        }
    }

    public void EndSession()
    {
        lock (_lock)
        {
            Flush();
            AddSessionLine("END SESSION");
            Write();
        }
    }

    public override string ToString() => "FileLogger";

    private void AddSessionLine(string message)
    {
        string time = _clock.GetLocalNow().ToString("G", CultureInfo.InvariantCulture);
        _text.AppendLine($"[D:] {time}; [M:] {message}");
    }

    private void Write()
    {
        if (_text.Length == 0) return;
        try
        {
            File.AppendAllText(FilePath, _text.ToString());
        }
        catch (Exception exception) when (exception is IOException or UnauthorizedAccessException)
        {
            if (!_failed) EngineConsole.WriteError($"{FilePath} cannot be written: {exception.Message}");
            _failed = true;
        }
        _text.Clear();
    }
}
