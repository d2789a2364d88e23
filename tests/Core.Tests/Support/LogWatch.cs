/*
 * Subscribes to the static console event when created, so it must be disposed, or it would go on
 * collecting records from later tests.
 */
namespace Tillory.Tests;

/// <summary>Collects what reaches the console while it lives.</summary>
public sealed class LogWatch : IDisposable
{
    private readonly List<ConsoleRecord> _records = [];

    public LogWatch() => EngineConsole.Written += Add;

    public IReadOnlyList<ConsoleRecord> Records
    {
        get
        {
            // Records may arrive from several threads, so the reader gets a copy made under the
            // same lock that Add takes.
            lock (_records) return [.. _records];
        }
    }

    public IEnumerable<Exception> Exceptions => Records.Select(record => record.Exception).OfType<Exception>();

    public void Dispose() => EngineConsole.Written -= Add;

    private void Add(ConsoleRecord record)
    {
        lock (_records) _records.Add(record);
    }
}
