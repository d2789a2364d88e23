namespace QN.Configs;

/// <summary>The packs of one download. They are processed step by step, the earliest first, and saved only when all of them are good.</summary>
public sealed class ConfigsTaskQueue<TPack>(ConfigsSettings<TPack> settings, ConfigsUtils<TPack> utils) where TPack : notnull
{
    private readonly List<ConfigsPackProcessTask<TPack>> _tasks = [];

    public bool HasFailed => FailedTask != null;

    /// <summary>All steps are taken, or one of them went wrong.</summary>
    public bool IsProcessed => HasFailed || _tasks.TrueForAll(static task => task.IsFinished);

    public IReadOnlyList<ConfigInfo> NewConfigs => [.. _tasks.SelectMany(static task => task.Configs).Select(static config => config.Info!)];

    private ConfigsPackProcessTask<TPack>? FailedTask => _tasks.Find(static task => task.IsFailed);

    public ConfigsPackProcessTask<TPack> CreateTask(TPack pack)
    {
        if (_tasks.Exists(task => utils.Comparer.Equals(task.Pack, pack)))
            throw new ArgumentException($"The pack {utils.GetConfigsPackString(pack)} has a task already.", nameof(pack));
        var task = new ConfigsPackProcessTask<TPack>(settings.EnableRuntimeValidate, utils, pack);
        _tasks.Add(task);
        return task;
    }

    /// <summary>False when there was nothing for the main thread to do.</summary>
    public bool ProcessOnMainThread() => Process(true);

    public bool ProcessOnBackgroundThread() => Process(false);

    /// <summary>Saves what has been processed.</summary>
    /// <param name="takeOver">Gives the saved copies their places.</param>
    public Result Finish(Action<Result, FileGroup> takeOver)
    {
        Result result;
        if (FailedTask is { } failed)
        {
            Log.TraceErrorFormat(LogTag.Configs, "ConfigsLoader: processing new configs failed: {0} = {1}", failed.Pack, failed.Status);
            result = Result.Failed;
        }
        else result = TrySaveProcessedConfigs(takeOver) ?? Result.Failed;
        if (settings.EnableDetailedSummary)
            ConfigsLoadingSummary<TPack>.Create(result.Success,
                _tasks.ToDictionary(static task => task.Pack,
                    static task => new ConfigsLoadingSummary<TPack>.Node(task.Status, task.IsEmbedded), utils.Comparer));
        return result;
    }

    private bool Process(bool onMainThread) => FailedTask == null && _tasks.Exists(task => task.IsMainThreadRequired == onMainThread && task.Process());

    private Result? TrySaveProcessedConfigs(Action<Result, FileGroup> takeOver)
    {
        var result = new Result(true, new HashSet<TPack>(utils.Comparer));
        using var files = new FileGroup();
        string pack = "";
        try
        {
            foreach (ConfigsPackProcessTask<TPack> task in _tasks)
            {
                pack = utils.GetConfigsPackString(task.Pack);
                foreach (ConfigProcessData config in task.Configs) Save(config, files, result);
                result.Packs.Add(task.Pack);
            }
            pack = string.Join(", ", result.Packs.Select(utils.GetConfigsPackString));
            takeOver(result, files);
            return result;
        }
        catch (Exception exception) when (exception is IOException or UnauthorizedAccessException)
        {
            Log.TraceException(new ConfigPackProcessException(pack, exception));
            return null;
        }
    }

    private void Save(ConfigProcessData config, FileGroup files, Result result)
    {
        string text = settings.EnableEncryptConfigs ? EncodingUtils.StringToBase64(config.Content) : config.Content;
        files.Write(XmlUtils.GetDocumentPath(config.RootPath, config.FileName), text);
        result.ConfigsFromSave[config.FileName] = config.Info!;
        result.SavedEntries[config.FileName] = SavedEntry.Of(HashUtils.Crc32String(config.Content));
    }

    /// <summary>What a download has brought. A failed one brings nothing.</summary>
    public sealed record Result(bool Success, HashSet<TPack> Packs)
    {
        public static readonly Result Failed = new(false, []);

        public Dictionary<string, SavedEntry> SavedEntries { get; } = [];
        public Dictionary<string, ConfigInfo> ConfigsFromSave { get; } = [];
    }
}
