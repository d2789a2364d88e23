/*
 * Lets a component spread work over frames through iterators that yield a Wait. Start takes the
 * first step, and a routine with steps left joins Running; Run then steps those that are due and
 * drops those that have ended. Each routine keeps a stack of iterators, so one that waits for
 * another holds both. An exception from a step or a condition ends the routine and is reported
 * with its host.
 */
namespace Tillory.Engine;

/// <summary>What a routine waits for between two steps.</summary>
public readonly struct Wait
{
    internal double Seconds { get; private init; }
    internal Func<bool>? Condition { get; private init; }
    internal IEnumerator<Wait>? Steps { get; private init; }

    /// <summary>The next frame.</summary>
    public static Wait Frame => default;

    /// <summary>Seconds of scaled time.</summary>
    public static Wait For(double seconds) => new() { Seconds = seconds };

    public static Wait Until(Func<bool> condition) => new() { Condition = condition };

    /// <summary>Runs another routine to its end.</summary>
    public static Wait All(IEnumerator<Wait> steps) => new() { Steps = steps };
}

/// <summary>Work done in steps, one a frame, on behalf of a component and no longer than it lives.</summary>
public sealed class Routine
{
    private static readonly List<Routine> Running = [];

    private readonly Component _host;
    /// <summary>
    /// The innermost iterator is on top; an empty stack means the routine has ended.
    /// </summary>
    private readonly Stack<IEnumerator<Wait>> _steps = new();
    private Wait _wait;
    private double _due;

    private Routine(Component host, IEnumerator<Wait> steps)
    {
        _host = host;
        _steps.Push(steps);
    }

    public bool IsRunning => _steps.Count > 0;

    /// <summary>The first step runs at once.</summary>
    public static Routine Start(Component host, IEnumerator<Wait> steps)
    {
        var routine = new Routine(host, steps);
        routine.Step();
        if (routine.IsRunning) Running.Add(routine);
        return routine;
    }

    public void Stop()
    {
        while (_steps.TryPop(out IEnumerator<Wait>? steps)) steps.Dispose();
    }

    internal static void Run()
    {
        // Routines started by a step join behind count and wait for the next Run. With three
        // entries, one ended and one started, kept is 2 and the newcomer moves from place 3 to 2.
        int kept = 0, count = Running.Count;
        for (int i = 0; i < count; i++)
        {
            Routine routine = Running[i];
            if (routine._host.IsDestroyed) routine.Stop();
            else if (routine.IsRunning && routine.IsDue()) routine.Step();
            if (routine.IsRunning) Running[kept++] = routine;
        }
        Running.RemoveRange(kept, count - kept);
    }

    internal static void Reset() => Running.Clear();

    private bool IsDue()
    {
        if (Time.Now < _due) return false;
        try
        {
            return _wait.Condition?.Invoke() ?? true;
        }
        catch (Exception exception)
        {
            Fail(exception);
            return false;
        }
    }

    private void Step()
    {
        try
        {
            while (_steps.TryPeek(out IEnumerator<Wait>? steps))
            {
                if (!steps.MoveNext())
                {
                    steps.Dispose();
                    // A step may have stopped the routine and emptied the stack, so this pops only
                    // an iterator that is still on top.
                    if (_steps.Count > 0 && _steps.Peek() == steps) _steps.Pop();
                    continue;
                }
                if (!IsRunning) return; // it stopped itself
                _wait = steps.Current;
                _due = Time.Now + _wait.Seconds;
                if (_wait.Steps is not { } inner) return;
                // The loop goes on at once with the inner iterator, whose own wait replaces this
                // one.
                _steps.Push(inner);
            }
        }
        catch (Exception exception)
        {
            Fail(exception);
        }
    }

    private void Fail(Exception exception)
    {
        Stop();
        Report.Exception(exception, _host);
    }
}
