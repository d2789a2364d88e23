namespace QN.Configs;

// One download at a time: all packs are fetched at once, processed together on a worker, and taken over or dropped as a whole once what they need is here.
public partial class ConfigsLoader<TPack> where TPack : notnull
{
    private ConfigsTaskQueue<TPack>? _queue;
    private ConfigsProcessor<TPack>? _processor;
    private Promise _commonPromise = Promise.Resolved();
    private float _lastRequestTime;

    /// <summary>A download begins. Whatever has to be of the same age as the configs is asked for now.</summary>
    public Action AskForContent { get; set; } = static () => { };

    /// <summary>Brings what new configs need. Without it they do not count, and the last ones stay.</summary>
    public Func<IReadOnlyList<ConfigInfo>, Promise> BringContent { get; set; } = static _ => Promise.Resolved();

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
        AskForContent();
        Promise.All(tasks.Select(Download)).Then(() => StartProcessing(queue));
        return _commonPromise;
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
        _processor = new ConfigsProcessor<TPack>(queue);
        _processor.ScheduleOnBackgroundThread();
    }

    private void ProcessTasks()
    {
        if (_processor == null) return;
        _processor.ProcessOnMainThread();
        if (!_processor.IsDone) return;
        _processor = null;
        Finish(_queue!).OnError(Log.TracePromiseException);
    }

    private async Promise Finish(ConfigsTaskQueue<TPack> queue)
    {
        _state.LatestSuccess = await TryTakeOver(queue);
        _queue = null;
        _commonPromise.Resolve();
        Utils.EventManager.Fire(new Configs_Updated());
    }

    private async Promise<bool> TryTakeOver(ConfigsTaskQueue<TPack> queue)
    {
        string rootPath = XmlUtils.GetDefaultDataDirectory();
        try
        {
            if (!queue.IsProcessed) return false;
            if (!queue.HasFailed) await BringContent(queue.NewConfigs);
            return await Frames.InBackground(() => TrySave(queue, rootPath));
        }
        catch (Exception exception)
        {
            Log.TraceException(exception);
            return false;
        }
    }

    private void StopBackgroundProcessing() => _processor?.Stop();

    /// <summary>Runs on a worker.</summary>
    private bool TrySave(ConfigsTaskQueue<TPack> queue, string rootPath)
    {
        if (!queue.Finish(TakeOver).Success) return false;
        SaveSavedEntries(rootPath);
        return true;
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
