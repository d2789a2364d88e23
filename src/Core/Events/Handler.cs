namespace QN.Utils;

/// <summary>The subscribers of an event that carries a value.</summary>
public sealed class Handler<T>() : HandlerBase<Action<T>>(typeof(T).Name)
{
    public void Fire(T value) => Fire(value, static (action, value) => action(value));
}

/// <summary>The subscribers of an event that only says that something happened.</summary>
public sealed class UntypedHandler() : HandlerBase<Action>(nameof(UntypedHandler))
{
    public void Fire() => Fire(0, static (action, _) => action());
}
