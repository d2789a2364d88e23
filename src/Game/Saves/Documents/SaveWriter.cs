using System.Collections.Concurrent;

namespace Tillory.Core.State;

/// <summary>
/// Writes the saved documents beside the frames, which would stand still for as long as a slow disk takes to make sure of them. It begins at once and writes
/// one after the other. Of a document that is saved again before its turn only the newest text is written.
/// </summary>
internal sealed class SaveWriter
{
    private readonly Lock _lock = new();
    private readonly OrderedDictionary<string, Save> _waiting = [];
    private readonly ConcurrentQueue<(string Name, Exception? Error)> _ended = new();
    private Task? _work;

    /// <param name="name">The document's.</param>
    public void Write(string name, string text)
    {
        // Found now: by the time the disk is free, the data folder may be another one.
        string path = XmlUtils.GetDefaultDocumentPath(name);
        lock (_lock)
        {
            _waiting[path] = new Save(name, path, text);
            _work ??= Frames.Beside(WriteAll);
        }
    }

    /// <summary>How a save has ended. Each is told once.</summary>
    public bool TryTakeEnd(out (string Name, Exception? Error) end) => _ended.TryDequeue(out end);

    /// <summary>Waits until everything is on the disk, or could not be written.</summary>
    public void Finish()
    {
        Task? work;
        lock (_lock) work = _work;
        work?.Wait();
    }

    private void WriteAll()
    {
        while (TakeNext() is { } save) _ended.Enqueue((save.Name, TryWrite(save)));
    }

    private Save? TakeNext()
    {
        lock (_lock)
        {
            if (_waiting.Count == 0)
            {
                _work = null;
                return null;
            }
            Save next = _waiting.GetAt(0).Value;
            _waiting.RemoveAt(0);
            return next;
        }
    }

    private static Exception? TryWrite(Save save)
    {
        try
        {
            if (!FileUtils.Has(save.Path, save.Text)) FileUtils.WriteAllText(save.Path, save.Text, withBackup: true);
            return null;
        }
        catch (Exception error)
        {
            return IOExceptionFilter.Handle(save.Path, save.Text, error);
        }
    }

    private sealed record Save(string Name, string Path, string Text);
}
