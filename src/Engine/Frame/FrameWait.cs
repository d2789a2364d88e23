/*
 * Lets awaiting code go on in a later frame through pooled value task sources. Start lists one in
 * Waiting; Run has Settle end those that are due or cancelled, and the awaiter's GetResult puts
 * the object back into Free. Neither collection is locked, so all of it belongs on one thread.
 */
using System.Threading.Tasks.Sources;

namespace Tillory.Engine;

/// <summary>One wait of an awaited task for a frame. Used again and again, so that waiting costs no memory.</summary>
internal sealed class FrameWait : IValueTaskSource
{
    private static readonly List<FrameWait> Waiting = [];
    private static readonly Stack<FrameWait> Free = new();

    private ManualResetValueTaskSourceCore<bool> _core;
    private Func<bool>? _until;
    private double _due;
    private int _notBefore;
    private CancellationToken _cancel;

    public static ValueTask Start(double due, Func<bool>? until, CancellationToken cancel)
    {
        if (cancel.IsCancellationRequested) return ValueTask.FromCanceled(cancel);
        if (!Free.TryPop(out FrameWait? wait)) wait = new FrameWait();
        wait._due = due;
        wait._until = until;
        // Started in frame 7, it ends in frame 8 at the earliest, unless it is cancelled.
        wait._notBefore = Time.Frame + 1;
        wait._cancel = cancel;
        Waiting.Add(wait);
        return new ValueTask(wait, wait._core.Version);
    }

    public static void Run()
    {
        // Ending a wait can run its awaiter at once, which may add waits beyond count. If the
        // second of three ends and adds one, one entry is removed, and the first, third and new
        // one stay.
        int kept = 0, count = Waiting.Count;
        for (int i = 0; i < count; i++)
        {
            FrameWait wait = Waiting[i];
            if (!wait.Settle()) Waiting[kept++] = wait;
        }
        Waiting.RemoveRange(kept, count - kept);
    }

    public static void Reset() => Waiting.Clear();

    public void GetResult(short token)
    {
        try
        {
            _core.GetResult(token);
        }
        finally
        {
            // This changes the version, so a ValueTask is good for one await; it must precede the
            // push.
            _core.Reset();
            _until = null;
            _cancel = default;
            Free.Push(this);
        }
    }

    public ValueTaskSourceStatus GetStatus(short token) => _core.GetStatus(token);

    // Waits end on the frame's own thread, so there is no other to go back to.
    public void OnCompleted(Action<object?> continuation, object? state, short token, ValueTaskSourceOnCompletedFlags flags) =>
        _core.OnCompleted(continuation, state, token, ValueTaskSourceOnCompletedFlags.None);

    private bool Settle()
    {
        try
        {
            if (_cancel.IsCancellationRequested) _core.SetException(new OperationCanceledException(_cancel));
            else if (Time.Frame < _notBefore || Time.Now < _due || _until is { } until && !until()) return false;
            else _core.SetResult(true);
        }
        catch (Exception exception)
        {
            // A condition that throws ends its wait, and the awaiter gets the exception.
            _core.SetException(exception);
        }
        return true;
    }
}
