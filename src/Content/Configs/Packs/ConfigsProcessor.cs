namespace QN.Configs;

/// <summary>Drives a queue: the worker's steps on one thread of the pool, the main thread's few and short ones one a frame.</summary>
public sealed class ConfigsProcessor<TPack>(ConfigsTaskQueue<TPack> queue) where TPack : notnull
{
    private readonly ManualResetEventSlim _wake = new();
    private volatile bool _isDone, _isStopped;

    /// <summary>The worker has ended.</summary>
    public bool IsDone => _isDone;

    public void ScheduleOnBackgroundThread() => ThreadPool.QueueUserWorkItem(static processor => processor.Work(), this, false);

    public void ProcessOnMainThread()
    {
        if (queue.ProcessOnMainThread()) _wake.Set();
    }

    public void Stop()
    {
        _isStopped = true;
        _wake.Set();
    }

    private void Work()
    {
        try
        {
            while (!queue.IsProcessed)
            {
                // First of all, so that no call is lost that comes from now on.
                _wake.Reset();
                if (_isStopped) return;
                if (!queue.ProcessOnBackgroundThread() && !queue.IsProcessed) _wake.Wait();
            }
        }
        catch (Exception exception)
        {
            Log.TraceException(exception);
        }
        _isDone = true;
    }
}
