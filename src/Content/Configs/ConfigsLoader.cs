using System.Xml;

namespace QN.Configs;

/// <inheritdoc cref="IConfigsLoader"/>
public partial class ConfigsLoader<TPack> : IConfigsLoader where TPack : notnull
{
    private readonly VersionInfo _version;
    private readonly ConfigsSettings<TPack> _settings;
    private readonly ConfigsUtils<TPack> _utils;
    private readonly IConfigPackLoader<TPack> _packLoader;
    private readonly CustomXmlParser _parser;
    private readonly ConfigsLoaderState<TPack> _state;
    private readonly Lock _savedCopies = new();
    private Func<XmlNode, string, string, bool>? _configPreprocessorFunc;

    public ConfigsLoader(VersionInfo version, EngineContext context, ConfigsSettings<TPack> settings,
        ConfigsUtils<TPack> utils, IConfigPackLoader<TPack> packLoader, CustomXmlParser parser)
    {
        _version = version;
        _settings = settings;
        _utils = utils;
        _packLoader = packLoader;
        _parser = parser;
        _state = new ConfigsLoaderState<TPack>(utils);
        context.AddUpdateCallback(ProcessTasks);
        context.AddDestroyCallback(StopBackgroundProcessing);
        ResetLastLoadTime();
        LoadSavedEntries();
    }

    public int Edition => _state.Edition;

    public bool HasConfigInSave<T>(string? variant = null) where T : class, IConfig, new() => _state.FindSaved(GetUniqueConfigFilename<T>(variant)) != null;

    public string GetUniqueConfigFilename<T>(string? variant = null) where T : class, IConfig, new() => _utils.GetUniqueConfigFileName<T>(variant);

    public Action LoadFromSaveToCache<T>(string? variant = null) where T : class, IConfig, new()
    {
        string fileName = GetUniqueConfigFilename<T>(variant);
        return () => LoadFromSave<T>(fileName, variant);
    }

    public Action LoadEmbeddedFromDocument<T>(XmlDocument? document, string fileName, string? variant = null) where T : class, IConfig, new() =>
        () => ReadEmbedded<T>(document, fileName, variant);

    public XmlDocument? LoadEmbeddedAsset<T>(string? variant = null) where T : class, IConfig, new()
    {
        if (_state.EmbeddedConfigs.ContainsKey(GetUniqueConfigFilename<T>(variant))) return null;
        string path = _utils.GetEmbeddedConfigPathByType<T>(variant);
        return path.Length == 0 ? null : XmlUtils.LoadXmlDocumentFromAssets(path);
    }

    public virtual T? GetLatest<T>(string? variant = null) where T : class, IConfig, new() => GetFromSave<T>(variant) ?? GetFromGame<T>(variant);

    public virtual T? GetEmbedded<T>(string? variant = null) where T : class, IConfig, new() => GetFromGame<T>(variant);

    public virtual T? GetOutdatable<T>(out bool isOutdated, string? variant = null) where T : class, IConfig, new()
    {
        isOutdated = false;
        if (GetFromSave<T>(variant) is { } saved) return saved;
        isOutdated = _utils.TryCreateSetupByType<T>() is { } setup && !_state.IsDownloaded(setup.Pack);
        return GetFromGame<T>(variant);
    }

    public virtual void Unload<T>(string? variant = null) where T : class, IConfig, new()
    {
        string fileName = GetUniqueConfigFilename<T>(variant);
        _state.ConfigsFromSave.TryRemove(fileName, out _);
        _state.EmbeddedConfigs.TryRemove(fileName, out _);
    }

    public void ClearEmbeddedConfigs() => _state.EmbeddedConfigs.Clear();

    public void ClearSavedConfigs() => _state.ConfigsFromSave.Clear();

    public void SetConfigPreprocessor(Func<XmlNode, string, string, bool>? preprocessor) => _configPreprocessorFunc = preprocessor;

    private T? GetFromSave<T>(string? variant) where T : class, IConfig, new()
    {
        string fileName = GetUniqueConfigFilename<T>(variant);
        if (_state.ConfigsFromSave.TryGetValue(fileName, out ConfigInfo? known)) return known.Config as T;
        // A config without a saved copy is no reason to wait while the worker saves others.
        return _state.FindSaved(fileName) == null ? null : LoadFromSave<T>(fileName, variant);
    }

    private T? GetFromGame<T>(string? variant) where T : class, IConfig, new()
    {
        string fileName = GetUniqueConfigFilename<T>(variant);
        return _state.EmbeddedConfigs.TryGetValue(fileName, out ConfigInfo? known)
            ? known.Config as T
            : ReadEmbedded<T>(LoadEmbeddedAsset<T>(variant), fileName, variant);
    }

    /// <summary>A copy that cannot be used is deleted, so that nobody trips over it twice.</summary>
    private T? LoadFromSave<T>(string fileName, string? variant) where T : class, IConfig, new()
    {
        lock (_savedCopies)
        {
            if (_state.FindSaved(fileName) is not { } entry) return null;
            XmlLoadResult file = XmlUtils.LoadXmlDocumentFromSave(fileName, _settings.EnableEncryptConfigs, entry.Crc32);
            (T? config, bool isGood) = Read<T>(file.Document, fileName, variant);
            if (isGood)
            {
                _state.ConfigsFromSave[fileName] = new ConfigInfo(config!, variant ?? "", fileName);
                return config;
            }
            _state.RemoveSaved(fileName);
            // Its successor may be on its way, under ".tmp".
            string path = XmlUtils.GetDefaultDocumentPath(fileName);
            FileUtils.DeleteIfExists(path);
            FileUtils.DeleteIfExists(path + FileUtils.BackupSuffix);
            return null;
        }
    }

    /// <summary>A config that refuses its data is handed out as it is, but not kept.</summary>
    private T? ReadEmbedded<T>(XmlDocument? document, string fileName, string? variant) where T : class, IConfig, new()
    {
        (T? config, bool isGood) = Read<T>(document, fileName, variant);
        if (isGood) _state.EmbeddedConfigs.TryAdd(fileName, new ConfigInfo(config!, variant ?? "", fileName));
        return config;
    }

    private (T? Config, bool IsGood) Read<T>(XmlDocument? document, string fileName, string? variant) where T : class, IConfig, new()
    {
        if (document.SelectFirstNode("root") is not { } root) return default;
        try
        {
            var config = new T();
            _configPreprocessorFunc?.Invoke(root, typeof(T).Name, variant ?? "");
            bool isGood = config is IParseableConfig record ? _parser.ParseConfig(record, root, 0) : config.Load(root);
            return (config, isGood);
        }
        catch (Exception exception)
        {
            Log.TraceException(new ConfigParseException(fileName, exception));
            return default;
        }
    }

    private void LoadSavedEntries()
    {
        if (!_settings.EnableConfigs) return;
        XmlNode? root = XmlUtils.LoadXmlDocumentFromSave(_settings.ConfigsFilename, _settings.EnableEncryptConfigs, 0).Document.SelectFirstNode("root");
        try
        {
            if (root != null && root.GetAttrValue("client", 0) == _version.ClientUniqueVer)
            {
                _state.ReadIndex(root);
                return;
            }
        }
        catch (InvalidOperationException exception)
        {
            Log.TraceException(new ConfigParseException(_settings.ConfigsFilename, exception));
        }
        XmlUtils.DeleteSavedXmlDocument(_settings.ConfigsFilename);
    }

    private void SaveSavedEntries(string rootPath)
    {
        var document = new XmlDocument();
        XmlElement root = document.CreateElement("root");
        document.AppendChild(root);
        root.AddAttrValue("client", _version.ClientUniqueVer);
        _state.WriteIndex(root);
        XmlSaveResult saved = XmlUtils.SaveXmlContentToDirectory(document.OuterXml, _settings.ConfigsFilename, _settings.EnableEncryptConfigs, true, rootPath);
        if (saved.Success) return;
        XmlUtils.DeleteSavedXmlDocumentInDirectory(_settings.ConfigsFilename, rootPath);
        Log.TraceException(new ConfigPackProcessException(_settings.ConfigsFilename, saved.Exception));
    }
}
