namespace QN.Configs;

// One download at a time: all packs are fetched at once, processed together on a worker, and then taken over or dropped as a whole.
public partial class ConfigsLoader<TPack> where TPack : notnull
{
    private ConfigsTaskQueue<TPack>? _queue;
    private ConfigsProcessor<TPack>? _processor;
    private Promise _commonPromise = Promise.Resolved();
    private float _lastRequestTime;

    /// <summary>Brings what was published together with the configs. They wait for it: without it they do not count, and the last ones stay.</summary>
    public Func<Promise> BringContent { get; set; } = Promise.Resolved;

    public bool CanStartDownloadNewConfigs => _settings.EnableConfigs && IsDownloadAllowedByTime && _queue == null;

    private bool IsDownloadAllowedByTime => !_settings.EnableRequestPeriodCheck || _settings.RequestPeriod.TotalSeconds + _lastRequestTime <= Time.Real;

    public void ResetLastLoadTime() => _lastRequestTime = -((float)_settings.RequestPeriod.TotalSeconds + 1);

    public Promise DownloadNewestConfigs()
    {
        if (_queue != null) return _processor == null ? _commonPromise : Promise.Resolved();
        if (!IsDownloadAllowedByTime) return Promise.Resolved();
        if (_settings.EnableRequestPeriodCheck) _lastRequestTime = (float)Time.Real;
        if (!_settings.EnableConfigs)
        {
            _state.AddDownloaded(_settings.Packs);
            return Promise.Resolved();
        }
        var queue = new ConfigsTaskQueue<TPack>(_settings, _utils);
        ConfigsPackProcessTask<TPack>[] tasks = [.. _settings.Packs.Select(queue.CreateTask)];
        _queue = queue;
        _commonPromise = new Promise();
        Download(tasks).Then(() => StartProcessing(queue));
        return _commonPromise;
    }

    private async Promise Download(ConfigsPackProcessTask<TPack>[] tasks)
    {
        bool isWhole = true;
        Promise content = BringContent().Recover(error =>
        {
            Log.TraceException(error);
            isWhole = false;
        });
        await Promise.All([.. tasks.Select(Download), content]);
        if (!isWhole) Array.ForEach(tasks, static task => task.DownloadFailed(""));
    }

    /// <summary>Never rejects: the task knows how it went.</summary>
    private async Promise Download(ConfigsPackProcessTask<TPack> task)
    {
        try
        {
            await _packLoader.DownloadConfigPacks(_state, task, task.Pack);
        }
        catch (Exception exception)
        {
            Log.TraceException(new ConfigPackDownloadException(_utils.GetConfigsPackString(task.Pack), exception));
            task.DownloadFailed("");
        }
    }

    private void StartProcessing(ConfigsTaskQueue<TPack> queue)
    {
        string rootPath = XmlUtils.GetDefaultDataDirectory();
        _processor = new ConfigsProcessor<TPack>(queue, () => TryFinish(queue, rootPath));
        _processor.ScheduleOnBackgroundThread();
    }

    private void ProcessTasks()
    {
        if (_processor == null) return;
        _processor.ProcessOnMainThread();
        if (_processor.Result is not { } result) return;
        _state.LatestSuccess = result.Success;
        _processor = null;
        _queue = null;
        _commonPromise.Resolve();
        Utils.EventManager.Fire(new Configs_Updated());
    }

    private void StopBackgroundProcessing() => _processor?.Stop();

    /// <summary>Runs on the worker.</summary>
    private ConfigsTaskQueue<TPack>.Result? TryFinish(ConfigsTaskQueue<TPack> queue, string rootPath)
    {
        ConfigsTaskQueue<TPack>.Result? result = queue.TryGetResult(TakeOver);
        if (result is { Success: true }) SaveSavedEntries(rootPath);
        return result;
    }

    /// <summary>Saved copies and what is known of them change as one: nobody may read a copy in between.</summary>
    private void TakeOver(ConfigsTaskQueue<TPack>.Result result, FileGroup copies)
    {
        lock (_savedCopies)
        {
            copies.Replace();
            _state.Merge(result);
        }
    }
}
