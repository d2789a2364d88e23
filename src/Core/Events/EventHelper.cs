/*
 * Drives the upkeep that the static EventManager cannot start itself: CleanUp when the timer ticks
 * and CheckHandlersOnLoad after a scene has loaded. EventManager asks for the Instance whenever it
 * creates a handler for a new event type.
 */
namespace QN.Utils;

/// <summary>Keeps the subscriber lists of <see cref="EventManager"/> clean.</summary>
public sealed class EventHelper : SingleBehaviour<EventHelper>, IUpdate
{
    private const float CleanUpInterval = 10;

    private readonly CustomTimer _cleanUpTimer = new(CleanUpInterval);

    void IUpdate.Update()
    {
        if (_cleanUpTimer.DeltaTick()) EventManager.CleanUp();
    }

    protected override void OnCreated()
    {
        base.OnCreated();
        Scenes.Loaded += FixWatchers;
    }

    protected override void OnDestroyed() => Scenes.Loaded -= FixWatchers;

    private static void FixWatchers(Scene scene, SceneMode mode) => EventManager.CheckHandlersOnLoad();
}
