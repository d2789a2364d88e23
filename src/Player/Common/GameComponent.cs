using System.Runtime.CompilerServices;

namespace Tillory.Common;

/// <summary>The base of the game's scene components.</summary>
public abstract class GameComponent : Component, IChecked
{
    private readonly Subscriptions _subscriptions = new();

    protected GameComponent() => Destroyed += _subscriptions.End;

    /// <summary>Reports what the author of a template or scene got wrong. Called while the content is built, not in the game.</summary>
    public virtual void CheckDescription() { }

    /// <summary>Ends all that the component listens to. For one that is switched off, or waits in a pool, and is used again.</summary>
    public void StopListening() => _subscriptions.End();

    /// <summary>Hears an event until <see cref="StopListening"/>, at the latest until the component is destroyed.</summary>
    protected void Listen(EventBus bus, Action handler) => _subscriptions.Add(bus, handler);

    /// <inheritdoc cref="Listen(EventBus, Action)"/>
    protected void Listen<T>(EventBus<T> bus, Action<T> handler) => _subscriptions.Add(bus, handler);

    /// <inheritdoc cref="Listen(EventBus, Action)"/>
    /// <typeparam name="T">An event of the whole game.</typeparam>
    protected void Listen<T>(Action<T> handler) => _subscriptions.Add(handler);

    /// <inheritdoc cref="Listen(EventBus, Action)"/>
    protected void Listen(Button button, Action onClicked, [CallerArgumentExpression(nameof(button))] string? name = null) =>
        _subscriptions.Add(button, onClicked, name);
}
