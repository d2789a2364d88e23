using Tillory.Engine;

namespace QN.Utils.Logger;

/// <summary>The logger's settings in force: which tags and types pass, and which handler writes them. Starts itself with the first record.</summary>
public static class LogUtility
{
    private static readonly Lock Gate = new();
    private static volatile ITraceHandler? _handler;
    private static LogSettings? _settings;
    private static LogTagUtility? _tagUtility;
    private static IReadOnlySet<int> _activeTags = new HashSet<int>();
    private static IReadOnlySet<TraceType> _activeTypes = new HashSet<TraceType>();

    /// <summary>Finds the settings of this build; without any, errors and exceptions go to the console.</summary>
    public static Func<LogSettings?>? SettingsSource { get; set; }

    public static ITraceHandler Handler
    {
        get
        {
            Start();
            return _handler!;
        }
    }

    public static LogTagUtility TagUtility => _tagUtility ??= new LogTagUtility(typeof(LogTag), ProjectContextResolver.LogTags);

    /// <summary>Setting it also keeps it for the next start.</summary>
    public static IReadOnlySet<int> ActiveTags
    {
        get
        {
            Start();
            return _activeTags;
        }
        set
        {
            Start();
            _activeTags = value;
            LogState.SaveTags(value);
        }
    }

    /// <inheritdoc cref="ActiveTags"/>
    public static IReadOnlySet<TraceType> ActiveTypes
    {
        get
        {
            Start();
            return _activeTypes;
        }
        set
        {
            Start();
            _activeTypes = value;
            LogState.SaveTypes(value);
        }
    }

    /// <summary>While on, a log file of this session takes the place of every other output. Kept for the next start.</summary>
    public static bool OverrideFileLoggingEnabled
    {
        get => LogState.IsFileLoggingEnabled;
        set
        {
            Start();
            LogState.IsFileLoggingEnabled = value;
            if (value) LoadState();
            Use(value ? GetHandlerByType(HandlerType.FileHandler) : GetHandlerFrom(_settings!.BuildHandlers));
        }
    }

    public static List<TraceType> GetAllTypes() => [.. Enum.GetValues<TraceType>()];

    public static List<int> GetAllTags() => [.. TagUtility.Values];

    public static bool IsTypeRequired(TraceType type) => ActiveTypes.Contains(type);

    public static bool IsTagRequired(int tag) => ActiveTags.Contains(tag);

    /// <summary>Forgets everything; the next record starts the logger anew.</summary>
    public static void Reset()
    {
        _handler = null;
        _settings = null;
        _tagUtility = null;
    }

    private static void Start()
    {
        if (_handler != null) return;
        lock (Gate)
        {
            if (_handler != null) return;
            try
            {
                ApplySettings(SettingsSource?.Invoke() ?? LogSettings.CreateDefaultSettings());
            }
            catch (Exception exception)
            {
                if (_handler == null) ApplySettings(LogSettings.CreateDefaultSettings());
                _handler!.TraceException(exception, important: true);
            }
        }
    }

    private static void ApplySettings(LogSettings settings)
    {
        _settings = settings;
        _activeTypes = (settings.AnyType ? GetAllTypes() : settings.Types).ToHashSet();
        _activeTags = (settings.AnyTag ? GetAllTags() : settings.Tags).ToHashSet();
        LoadState();
        Use(LogState.IsFileLoggingEnabled ? GetHandlerByType(HandlerType.FileHandler) : GetHandlerFrom(settings.BuildHandlers));
    }

    private static void LoadState()
    {
        _activeTags = LogState.LoadTags(_activeTags);
        _activeTypes = LogState.LoadTypes(_activeTypes);
    }

    private static void Use(ITraceHandler handler)
    {
        _handler = handler;
        handler.Init();
    }

    private static ITraceHandler GetHandlerFrom(List<HandlerType> types) => types.Count switch
    {
        0 => new EmptyTraceHandler(),
        1 => GetHandlerByType(types[0]),
        _ => new CompositeTraceHandler([.. types.Select(GetHandlerByType)]),
    };

    private static ITraceHandler GetHandlerByType(HandlerType type) => type switch
    {
        HandlerType.ConsoleHandler => new EngineConsoleTraceHandler(TagUtility, ProjectContextResolver.Logger),
        HandlerType.FileHandler => new FileTraceHandler(TagUtility, ProjectContextResolver.Version.ClientVerString, AppPaths.Data),
        _ => new EmptyTraceHandler(),
    };
}
