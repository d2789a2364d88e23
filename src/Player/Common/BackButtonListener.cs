namespace Tillory.Service;

/// <summary>
/// Offers each press of the back key to one handler after the other, until one takes it: the ad over the game first, then the tutorial, then the windows,
/// then the scene.
/// </summary>
public sealed class BackButtonListener : SingleBehaviour<BackButtonListener>, IUpdate
{
    private readonly List<Func<bool>> _watchers = [];

    /// <summary>Have left, but keep their places until the next clean-up, in case they come back.</summary>
    private readonly List<Func<bool>> _removed = [];

    /// <summary>The places of those who come before the scene's own handlers.</summary>
    public enum BackButtonWatcherTypeOrder
    {
        Ad = 0,
        TutorialManager = 1,
        WindowManager = 2,
    }

    public void Subscribe(Func<bool> handler) => SubscribeWithOrder(handler, int.MaxValue);

    public void SubscribeWithOrder(Func<bool> handler, BackButtonWatcherTypeOrder order) => SubscribeWithOrder(handler, (int)order);

    public void Unsubscribe(Func<bool> handler)
    {
        if (!_removed.Contains(handler)) _removed.Add(handler);
    }

    public void Update()
    {
        if (Keys.WasBackReleased) Dispatch();
        foreach (Func<bool> handler in _removed) _watchers.Remove(handler);
        _removed.Clear();
    }

    private void SubscribeWithOrder(Func<bool> handler, int place)
    {
        _removed.Remove(handler);
        if (!_watchers.Contains(handler)) _watchers.Insert(Math.Min(place, _watchers.Count), handler);
    }

    private void Dispatch()
    {
        foreach (Func<bool> handler in _watchers.ToArray())
        {
            if (_removed.Contains(handler)) continue;
            try
            {
                if (handler()) return;
            }
            catch (Exception exception)
            {
                Log.TraceException(new EventCallbackException(nameof(Boolean), exception));
            }
        }
    }
}
