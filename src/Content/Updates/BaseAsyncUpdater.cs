namespace QN.Utils.AsyncUpdater;

/// <summary>Runs an action again and again until it is stopped. An action that throws ends the loop, too, and is reported.</summary>
public abstract class BaseAsyncUpdater(Action? updateAction)
{
    private CancellationTokenSource? _running;

    /// <summary>Begins anew if the loop is running.</summary>
    public void Start()
    {
        Stop();
        _running = new CancellationTokenSource();
        AsyncUpdate(_running.Token).Forget(this);
    }

    public void Stop()
    {
        _running?.Cancel();
        _running?.Dispose();
        _running = null;
    }

    /// <summary>Runs the action once, whether the loop runs or not.</summary>
    public void Update() => updateAction?.Invoke();

    protected abstract Task AsyncUpdate(CancellationToken cancel);
}
