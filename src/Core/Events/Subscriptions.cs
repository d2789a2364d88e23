using System.Runtime.CompilerServices;

namespace QN.Utils;

/// <summary>What somebody listens to. All of it ends at once: when a window closes, when a level is over, when an object is gone.</summary>
public sealed class Subscriptions
{
    private readonly List<(object Source, Delegate Handler)> _active = [];

    public void Add(EventBus bus, Action handler)
    {
        if (IsNew(bus.Handler, handler)) bus.Subscribe(this, handler);
    }

    public void Add<T>(EventBus<T> bus, Action<T> handler)
    {
        if (IsNew(bus.Handler, handler)) bus.Subscribe(this, handler);
    }

    /// <summary>An event of the whole game.</summary>
    public void Add<T>(Action<T> handler)
    {
        if (IsNew(EventManager.GetHandler<T>(), handler)) EventManager.Subscribe(this, handler);
    }

    /// <param name="name">What is missing when there is no button.</param>
    public void Add(Button button, Action onClicked, [CallerArgumentExpression(nameof(button))] string? name = null)
    {
        ArgumentNullException.ThrowIfNull(button, name);
        if (IsNew(button, onClicked)) button.Clicked += onClicked;
    }

    public void End()
    {
        foreach ((object source, Delegate handler) in _active)
        {
            if (source is Button button) button.Clicked -= (Action)handler;
            else ((HandlerBase)source).Unsubscribe(handler);
        }
        _active.Clear();
    }

    /// <summary>Whoever listens twice hears everything once.</summary>
    private bool IsNew(object source, Delegate handler)
    {
        if (_active.Contains((source, handler))) return false;
        _active.Add((source, handler));
        return true;
    }
}
