/*
 * Gives sub-controllers empty defaults for their life cycle and a common place for subscriptions.
 * A subclass subscribes in Init through RefreshOn or Listen, and Reset ends it all.
 */
namespace Tillory.Core.Controller.Analytics;

/// <inheritdoc cref="IAnalyticsSubController"/>
public abstract class BaseAnalyticsSubController : IAnalyticsSubController
{
    /// <summary>
    /// Subscriptions made around this object would survive Reset.
    /// </summary>
    private readonly Subscriptions _subscriptions = new();

    /// <summary>
    /// An override must call this one, or old handlers stay active after the next Init.
    /// </summary>
    public virtual void Reset() => _subscriptions.End();

    public virtual void Init() { }

    public virtual void PostLoad() { }

    public virtual void UpdateUserProperties() { }

    /// <summary>Tells the group again whenever that happens.</summary>
    protected void RefreshOn<T>(EventBus<T> bus) => _subscriptions.Add(bus, (Action<T>)(_ => UpdateUserProperties()));

    /// <inheritdoc cref="RefreshOn{T}(EventBus{T})"/>
    protected void RefreshOn(EventBus bus) => _subscriptions.Add(bus, UpdateUserProperties);

    /// <inheritdoc cref="RefreshOn{T}(EventBus{T})"/>
    protected void RefreshOn<T>() => _subscriptions.Add((Action<T>)(_ => UpdateUserProperties()));

    protected void Listen<T>(EventBus<T> bus, Action<T> handler) => _subscriptions.Add(bus, handler);
}
