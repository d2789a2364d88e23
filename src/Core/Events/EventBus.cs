/*
 * Two buses, without and with a value, that leave the list of subscribers to their handler and
 * differ only in the action's signature. Subscribe registers the bus with EventBusManager, which
 * then cleans the handler from time to time; Unsubscribe and Fire go straight to the handler.
 */
namespace QN.Utils;

/// <inheritdoc cref="BaseEventBus"/>
public sealed class EventBus : BaseEventBus
{
    private readonly UntypedHandler _handler = new();

    public override HandlerBase Handler => _handler;

    /// <inheritdoc cref="HandlerBase{TAction}.Subscribe"/>
    public void Subscribe(object? watcher, Action action)
    {
        // Needed on each call, not just the first: it returns at once for a known manager, but
        // registers the bus again when EventBusManager.Instance has changed.
        Register();
        _handler.Subscribe(watcher, action);
    }

    public void Unsubscribe(Action action) => _handler.Unsubscribe(action);

    public void Fire() => _handler.Fire();

    public override string ToString() => "Untyped";
}

/// <inheritdoc cref="BaseEventBus"/>
public sealed class EventBus<T> : BaseEventBus
{
    private readonly Handler<T> _handler = new();

    public override HandlerBase Handler => _handler;

    /// <inheritdoc cref="HandlerBase{TAction}.Subscribe"/>
    public void Subscribe(object? watcher, Action<T> action)
    {
        Register();
        _handler.Subscribe(watcher, action);
    }

    public void Unsubscribe(Action<T> action) => _handler.Unsubscribe(action);

    public void Fire(T value) => _handler.Fire(value);

    public override string ToString() => typeof(T).Name;
}
