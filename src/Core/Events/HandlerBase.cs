namespace QN.Utils;

/// <summary>The subscribers of an event, whatever they are called with.</summary>
public abstract class HandlerBase
{
    public abstract bool HasWatchers { get; }

    /// <summary>Does nothing for an action that is not subscribed.</summary>
    public abstract void Unsubscribe(Delegate action);

    /// <summary>Takes out who has unsubscribed. While the event is being fired this waits for its end.</summary>
    public abstract void CleanUp();

    /// <summary>Takes out the subscriptions of destroyed scene objects, too.</summary>
    public abstract void FixWatchers();
}

/// <summary>
/// Subscribers are called in the order they came. One that unsubscribes is only marked, so that it may do so, and have others do so, while the
/// event is being fired: a marked one is not called any more, and gone with the next clean-up.
/// </summary>
public abstract class HandlerBase<TAction>(string eventName) : HandlerBase where TAction : Delegate
{
    private readonly List<Subscription> _subscriptions = [];
    private int _rounds;
    private bool _hasMarked;

    public override bool HasWatchers => _subscriptions.Count > 0;

    /// <summary>An action that is subscribed already keeps its place.</summary>
    /// <param name="watcher">Who subscribes, as a rule <c>this</c>. The subscription of a destroyed scene object ends with the next scene load.</param>
    public void Subscribe(object? watcher, TAction action)
    {
        int index = IndexOf(action);
        if (index < 0) _subscriptions.Add(new Subscription(watcher, action, 0));
        else if (_subscriptions[index].Marks > 0) Mark(index, -1);
    }

    public override void Unsubscribe(Delegate action)
    {
        int index = IndexOf(action);
        if (index >= 0) Mark(index, 1);
    }

    public override void CleanUp()
    {
        if (_rounds > 0 || !_hasMarked) return;
        _subscriptions.RemoveAll(static subscription => subscription.Marks > 0);
        _hasMarked = false;
    }

    public override void FixWatchers()
    {
        for (int i = 0; i < _subscriptions.Count; i++)
            if (_subscriptions[i].Watcher is EngineObject { IsDestroyed: true }) Mark(i, 1);
        CleanUp();
    }

    /// <summary>Reaches those who subscribe meanwhile, too. A subscriber that throws is reported and costs the others nothing.</summary>
    protected void Fire<TArgument>(TArgument argument, Action<TAction, TArgument> call)
    {
        _rounds++;
        for (int i = 0; i < _subscriptions.Count; i++)
        {
            if (_subscriptions[i].Marks > 0) continue;
            try
            {
                call(_subscriptions[i].Action, argument);
            }
            catch (Exception exception)
            {
                Log.TraceException(new EventCallbackException(eventName, exception));
            }
        }
        _rounds--;
        CleanUp();
    }

    private int IndexOf(Delegate action)
    {
        for (int i = 0; i < _subscriptions.Count; i++)
            if (_subscriptions[i].Action.Equals(action)) return i;
        return -1;
    }

    private void Mark(int index, int change)
    {
        Subscription subscription = _subscriptions[index];
        _subscriptions[index] = subscription with { Marks = subscription.Marks + change };
        _hasMarked = true;
    }

    /// <param name="Marks">How often it was unsubscribed since it last counted. Each new subscription takes back one.</param>
    private readonly record struct Subscription(object? Watcher, TAction Action, int Marks);
}
