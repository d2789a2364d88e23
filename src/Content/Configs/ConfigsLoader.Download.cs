using QN.Configs.Exceptions;
using QN.Utils.Logger;
using QN.Utils.Xml;
using Tillory.Engine;

namespace QN.Configs;

// One download at a time: all packs are fetched at once, processed together on a worker, and then taken over or dropped as a whole.
public partial class ConfigsLoader<TPack> where TPack : notnull
{
    private ConfigsTaskQueue<TPack>? _queue;
    private ConfigsProcessor<TPack>? _processor;
    private Promise? _commonPromise;
    private float _lastRequestTime;

    public bool CanStartDownloadNewConfigs => _settings.EnableConfigs && IsDownloadAllowedByTime && _queue == null;

    private bool IsDownloadAllowedByTime => !_settings.EnableRequestPeriodCheck || _settings.RequestPeriod.TotalSeconds + _lastRequestTime <= Time.Real;

    public void ResetLastLoadTime() => _lastRequestTime = -((float)_settings.RequestPeriod.TotalSeconds + 1);

    public Promise DownloadNewestConfigs()
    {
        if (_queue != null) return _queue.HasUnfinishedDownloads && _commonPromise != null ? _commonPromise : Promise.Resolved();
        if (!IsDownloadAllowedByTime) return Promise.Resolved();
        if (_settings.EnableRequestPeriodCheck) _lastRequestTime = (float)Time.Real;
        if (!_settings.EnableConfigs)
        {
            _state.AddDownloaded(_settings.Packs);
            return Promise.Resolved();
        }
        var promise = new Promise();
        _commonPromise = promise;
        _queue = new ConfigsTaskQueue<TPack>(_settings, _utils);
        // All tasks are there before the first download can end.
        ConfigsPackProcessTask<TPack>[] tasks = [.. _settings.Packs.Select(_queue.CreateTask)];
        foreach (ConfigsPackProcessTask<TPack> task in tasks) StartDownloadNewestConfigs(task);
        if (tasks.Length == 0) TryStartProcessing();
        return promise;
    }

    private void StartDownloadNewestConfigs(ConfigsPackProcessTask<TPack> task) =>
        _packLoader.DownloadConfigPacks(_state, task, task.Pack).Then(TryStartProcessing).OnError(exception =>
        {
            Log.TraceException(new ConfigPackDownloadException(_utils.GetConfigsPackString(task.Pack), exception));
            task.DownloadFailed("");
            TryStartProcessing();
        });

    private void TryStartProcessing()
    {
        if (_queue == null || _processor != null || _queue.HasUnfinishedDownloads) return;
        string rootPath = XmlUtils.GetDefaultDataDirectory();
        _processor = new ConfigsProcessor<TPack>(_queue, result => UpdateStateFromQueueResult(rootPath, result));
        _processor.ScheduleOnBackgroundThread();
    }

    private void ProcessTasks()
    {
        if (_processor == null) return;
        _processor.ProcessOnMainThread();
        if (_processor.Result == null) return;
        Promise? promise = _commonPromise;
        (_processor, _queue, _commonPromise) = (null, null, null);
        promise?.Resolve();
        Utils.EventManager.Fire(new Configs_Updated());
    }

    private void StopBackgroundProcessing() => _processor?.Stop();

    /// <summary>Runs on the worker, before the frame's thread sees the result.</summary>
    private void UpdateStateFromQueueResult(string rootPath, ConfigsTaskQueue<TPack>.Result result)
    {
        if (result.Success)
        {
            _state.Merge(result);
            SaveSavedEntries(rootPath);
        }
        _state.LatestSuccess = result.Success;
    }
}
