using System.Collections.Concurrent;

namespace Tillory.Engine;

/// <summary>Brings back to the frame what was awaited elsewhere: an await in game code goes on in the frame's task phase.</summary>
public sealed class MainThread : SynchronizationContext
{
    private static readonly MainThread Instance = new();
    private static int _id = Environment.CurrentManagedThreadId;

    private readonly ConcurrentQueue<(SendOrPostCallback Callback, object? State)> _queue = new();

    public static bool IsCurrent => Environment.CurrentManagedThreadId == _id;

    /// <summary>Runs an action in the next task phase. May be called from any thread.</summary>
    public static void Post(Action action) => Instance._queue.Enqueue((static state => ((Action)state!)(), action));

    public override void Post(SendOrPostCallback d, object? state) => _queue.Enqueue((d, state));

    public override void Send(SendOrPostCallback d, object? state)
    {
        if (!IsCurrent) throw new InvalidOperationException("The frame waits for nobody; post instead.");
        d(state);
    }

    public override SynchronizationContext CreateCopy() => this;

    /// <summary>Until the scope ends, the calling thread is the game's: awaits begun in it come back to the frame. World.Step is such a scope.</summary>
    public static Scope Enter()
    {
        var scope = new Scope(Current);
        _id = Environment.CurrentManagedThreadId;
        SetSynchronizationContext(Instance);
        return scope;
    }

    public readonly struct Scope(SynchronizationContext? before) : IDisposable
    {
        public void Dispose() => SetSynchronizationContext(before);
    }

    internal static void Run()
    {
        for (int left = Instance._queue.Count; left > 0 && Instance._queue.TryDequeue(out (SendOrPostCallback Callback, object? State) item); left--)
        {
            try
            {
                item.Callback(item.State);
            }
            catch (Exception exception)
            {
                Report.Exception(exception);
            }
        }
    }

    internal static void Reset() => Instance._queue.Clear();
}
