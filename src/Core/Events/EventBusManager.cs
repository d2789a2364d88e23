/*
 * Holds weak references to the buses that register on subscribing, and goes through them on two
 * occasions: when the timer ticks it calls CleanUp on their handlers, and when a scene has loaded
 * it calls FixWatchers.
 */
namespace QN.Utils;

/// <summary>Keeps the subscriber lists of all buses clean, without keeping any bus alive.</summary>
public sealed class EventBusManager : SingleBehaviour<EventBusManager>, IUpdate
{
    private const float CleanUpInterval = 5;

    private readonly List<WeakReference<BaseEventBus>> _buses = [];
    private readonly CustomTimer _cleanUpTimer = new(CleanUpInterval);

    public void Add(BaseEventBus bus) => _buses.Add(new WeakReference<BaseEventBus>(bus));

    void IUpdate.Update()
    {
        if (_cleanUpTimer.DeltaTick()) ForEachBus(static handler => handler.CleanUp());
    }

    protected override void OnCreated()
    {
        base.OnCreated();
        // A named method rather than a lambda, so that OnDestroyed can take the same one off
        // again.
        Scenes.Loaded += FixWatchers;
    }

    protected override void OnDestroyed() => Scenes.Loaded -= FixWatchers;

    private void FixWatchers(Scene scene, SceneMode mode) => ForEachBus(static handler => handler.FixWatchers());

    private void ForEachBus(Action<HandlerBase> action)
    {
        // Drops the entries of collected buses first, so the list does not grow with them. The
        // loop asks again, as a bus may be collected in between. The action must not register a
        // bus, because changing the list breaks the loop.
        _buses.RemoveAll(static reference => !reference.TryGetTarget(out _));
        foreach (WeakReference<BaseEventBus> reference in _buses)
            if (reference.TryGetTarget(out BaseEventBus? bus)) action(bus.Handler);
    }
}
