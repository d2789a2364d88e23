using System.Runtime.ExceptionServices;

namespace Tillory.Engine;

/// <summary>
/// What promises with and without a value have in common. A promise settles once; settling it again is the caller's mistake and throws.
/// Handlers run inside the call that settles it, in the order in which they were added, or at once when it has settled already.
/// </summary>
public abstract class PromiseBase
{
    private static readonly List<PromiseBase> Faulty = [];

    private List<Action>? _handlers;
    private bool _watched;
    private bool _faulty;

    public PromiseState State { get; private set; }

    public bool IsPending => State == PromiseState.Pending;

    /// <summary>Why the promise was rejected; null unless it was.</summary>
    public Exception? Error { get; private set; }

    public void Reject(Exception error)
    {
        ArgumentNullException.ThrowIfNull(error);
        CheckPending();
        Error = error;
        Settle(PromiseState.Rejected);
    }

    /// <summary>
    /// Tells of exceptions that escaped a handler and that nobody looked at since. A rejection by
    /// <see cref="Reject"/> may stay unseen: it is an answer, not a fault.
    /// </summary>
    internal static void ReportFaults()
    {
        foreach (PromiseBase promise in Faulty)
            if (!promise._watched) Report.Exception(promise.Error!);
        Faulty.Clear();
    }

    internal static void Reset() => Faulty.Clear();

    internal void ThrowIfRejected()
    {
        if (IsPending) throw new InvalidOperationException("The promise is still pending.");
        _watched = true;
        if (Error != null) ExceptionDispatchInfo.Throw(Error);
    }

    /// <summary>Calls back when the promise has settled, whichever way.</summary>
    public void WhenSettled(Action handler)
    {
        _watched = true;
        if (IsPending) (_handlers ??= []).Add(handler);
        else Run(handler);
    }

    private protected void CheckPending()
    {
        if (!IsPending) throw new InvalidOperationException($"The promise is {State} already.");
    }

    private protected void Settle(PromiseState state)
    {
        State = state;
        List<Action>? handlers = _handlers;
        _handlers = null;
        if (handlers == null) return;
        foreach (Action handler in handlers) Run(handler);
    }

    private protected void WhenRejected(Action<Exception> handler) => WhenSettled(() =>
    {
        if (Error != null) handler(Error);
    });

    /// <summary>
    /// Runs a step that settles <paramref name="next"/> once this promise is resolved. A rejection, or an exception from the step, rejects it.
    /// </summary>
    private protected TNext Chain<TNext>(TNext next, Action<TNext> step) where TNext : PromiseBase
    {
        WhenSettled(() =>
        {
            if (State == PromiseState.Rejected) next.RejectLike(this);
            else next.Attempt(() => step(next));
        });
        return next;
    }

    /// <summary>Does as another promise does, unless this one is settled before.</summary>
    private protected void Follow(PromiseBase other, Action resolve) => other.WhenSettled(() =>
    {
        if (!IsPending) return;
        if (other.State == PromiseState.Rejected) RejectLike(other);
        else resolve();
    });

    internal void Join(PromiseBase[] members, Action resolve)
    {
        int left = members.Length;
        if (left == 0) resolve();
        foreach (PromiseBase member in members)
            Follow(member, () =>
            {
                if (--left == 0) resolve();
            });
    }

    private protected void Attempt(Action step)
    {
        try
        {
            step();
        }
        catch (Exception exception) when (IsPending)
        {
            RejectFaulty(exception);
        }
    }

    private protected void RejectLike(PromiseBase other)
    {
        if (other._faulty) RejectFaulty(other.Error!);
        else Reject(other.Error!);
    }

    internal void RejectFaulty(Exception exception)
    {
        _faulty = true;
        Faulty.Add(this);
        Reject(exception);
    }

    // One handler's failure is neither the business of the others nor of whoever settles the promise.
    private static void Run(Action handler)
    {
        try
        {
            handler();
        }
        catch (Exception exception)
        {
            Report.Exception(exception, handler.Target);
        }
    }
}
