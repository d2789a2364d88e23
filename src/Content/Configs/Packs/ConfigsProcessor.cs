namespace QN.Configs;

/// <summary>Drives a queue: the worker's steps on one thread of the pool, the main thread's few and short ones one a frame.</summary>
/// <param name="tryFinish">Asked on the worker after each of its steps; answers null while there is work left.</param>
public sealed class ConfigsProcessor<TPack>(ConfigsTaskQueue<TPack> queue, Func<ConfigsTaskQueue<TPack>.Result?> tryFinish) where TPack : notnull
{
    private readonly ManualResetEventSlim _wake = new();
    private volatile ConfigsTaskQueue<TPack>.Result? _result;
    private volatile bool _isStopped;

    /// <summary>There once the worker has ended.</summary>
    public ConfigsTaskQueue<TPack>.Result? Result => _result;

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
            while (_result == null)
            {
                // First of all, so that no call is lost that comes from now on.
                _wake.Reset();
                if (_isStopped) return;
                bool worked = queue.ProcessOnBackgroundThread();
                _result = tryFinish();
                if (_result == null && !worked) _wake.Wait();
            }
        }
        catch (Exception exception)
        {
            Log.TraceException(exception);
            _result = ConfigsTaskQueue<TPack>.Result.Failed;
        }
    }
}
