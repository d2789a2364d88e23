namespace QN.Utils;

/// <summary>An event that belongs to the object that declares it as a field: balance changed, camera changed.</summary>
public abstract class BaseEventBus
{
    private EventBusManager? _manager;

    public abstract HandlerBase Handler { get; }

    /// <summary>The manager looks after the subscriptions of a bus from the first one on.</summary>
    protected void Register()
    {
        if (_manager == EventBusManager.Instance) return;
        _manager = EventBusManager.Instance;
        _manager.Add(this);
    }
}
