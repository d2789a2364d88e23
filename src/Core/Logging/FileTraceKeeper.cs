namespace QN.Utils.Logger;

/// <summary>Keeps a log file from lagging behind, and ends it with the program.</summary>
public sealed class FileTraceKeeper : Component, IUpdate
{
    private const float FlushInterval = 3;

    private readonly CustomTimer _timer = new(FlushInterval);
    private FileTraceHandler? _log;

    /// <summary>May be asked for on any thread; the object is made on the game's own.</summary>
    public static void Keep(FileTraceHandler log)
    {
        if (!MainThread.IsCurrent)
        {
            MainThread.Post(() => Keep(log));
            return;
        }
        var node = new Node("[FileLogger]");
        node.Keep();
        node.Add<FileTraceKeeper>()._log = log;
    }

    void IUpdate.Update()
    {
        if (_timer.UnscaledDeltaTick()) _log?.Flush();
    }

    protected override void OnDestroyed() => _log?.EndSession();
}
