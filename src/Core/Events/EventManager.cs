namespace QN.Utils;

/// <summary>The events of the whole game, told apart by the type of the record that each carries: level started, window shown.</summary>
public static class EventManager
{
    private static readonly Dictionary<Type, HandlerBase> Handlers = [];

    static EventManager() => World.Cleared += Handlers.Clear;

    /// <inheritdoc cref="HandlerBase{TAction}.Subscribe"/>
    public static void Subscribe<T>(object? watcher, Action<T> action) => GetHandler<T>().Subscribe(watcher, action);

    public static void Unsubscribe<T>(Action<T> action) => FindHandler<T>()?.Unsubscribe(action);

    public static void Fire<T>(T value) => FindHandler<T>()?.Fire(value);

    /// <summary>Whoever has unsubscribed counts until the next clean-up.</summary>
    public static bool HasWatchers<T>() => FindHandler<T>() is { HasWatchers: true };

    /// <summary>Takes out who has unsubscribed, of all events.</summary>
    public static void CleanUp()
    {
        foreach (HandlerBase handler in Handlers.Values) handler.CleanUp();
    }

    /// <summary>Takes out the subscriptions of destroyed scene objects, of all events.</summary>
    public static void CheckHandlersOnLoad()
    {
        foreach (HandlerBase handler in Handlers.Values) handler.FixWatchers();
    }

    internal static Handler<T> GetHandler<T>()
    {
        if (FindHandler<T>() is { } known) return known;
        var handler = new Handler<T>();
        Handlers.Add(typeof(T), handler);
        _ = EventHelper.Instance;
        return handler;
    }

    private static Handler<T>? FindHandler<T>() => (Handler<T>?)Handlers.GetValueOrDefault(typeof(T));
}
