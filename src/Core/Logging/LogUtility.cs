/*
 * Starts the logger on first use and holds what is in force afterwards. Handler and the two active
 * sets lead to Start, which takes the settings from SettingsSource, and ApplySettings then fills
 * the sets, lays the saved LogState over them and installs a handler through Use. A non-null
 * _handler is the mark of a started logger, so it is assigned after the settings and sets.
 * World.Cleared calls Reset, and the next access goes through the start again.
 */
namespace QN.Utils.Logger;

/// <summary>The logger's settings in force: which tags and types pass, and which handler writes them. Starts itself with the first record.</summary>
public static class LogUtility
{
    private static readonly Lock Gate = new();
    /// <summary>
    /// Read outside the lock by Handler and EnsureStarted. Being volatile, its write also publishes
    /// the settings and sets that were written before it.
    /// </summary>
    private static volatile ITraceHandler? _handler;
    private static LogSettings? _settings;
    private static LogTagUtility? _tagUtility;
    private static IReadOnlySet<int> _activeTags = new HashSet<int>();
    private static IReadOnlySet<TraceType> _activeTypes = new HashSet<TraceType>();

    static LogUtility() => World.Cleared += Reset;

    /// <summary>Finds the settings of this build; without any, errors and exceptions go to the console.</summary>
    public static Func<LogSettings?> SettingsSource { get; set; } = static () => Assets.Resource<LogSettings>("LogSettings");

    public static ITraceHandler Handler => _handler ?? Start();

    /// <summary>
    /// Made on demand without starting the logger, but it reads the project's LogTags and so needs
    /// a registered project.
    /// </summary>
    public static LogTagUtility TagUtility => _tagUtility ??= new LogTagUtility(typeof(LogTag), ProjectContextResolver.LogTags);

    /// <summary>Setting it also keeps it for the next start.</summary>
    public static IReadOnlySet<int> ActiveTags
    {
        get
        {
            EnsureStarted();
            return _activeTags;
        }
        set
        {
            // The start comes first, because a later one would assign _activeTags anew and lose
            // this value.
            EnsureStarted();
            _activeTags = value;
            LogState.SaveTags(value);
        }
    }

    /// <inheritdoc cref="ActiveTags"/>
    public static IReadOnlySet<TraceType> ActiveTypes
    {
        get
        {
            EnsureStarted();
            return _activeTypes;
        }
        set
        {
            EnsureStarted();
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
            EnsureStarted();
            LogState.IsFileLoggingEnabled = value;
            if (value) LoadState();
            // EnsureStarted has left _settings filled, hence the "!". Switching off builds the
            // handlers of the settings anew; the earlier ones are not kept.
            Use(value ? GetHandlerByType(HandlerType.FileHandler) : GetHandlerFrom(_settings!.BuildHandlers));
        }
    }

    public static List<TraceType> GetAllTypes() => [.. Enum.GetValues<TraceType>()];

    public static List<int> GetAllTags() => [.. TagUtility.Values];

    public static bool IsTypeRequired(TraceType type) => ActiveTypes.Contains(type);

    public static bool IsTagRequired(int tag) => ActiveTags.Contains(tag);

    /// <summary>Forgets everything; the next record starts the logger anew.</summary>
    internal static void Reset()
    {
        // This null alone makes the next access start again. The active sets keep their old
        // content until ApplySettings replaces them, and SettingsSource stays as it was set.
        _handler = null;
        _settings = null;
        _tagUtility = null;
    }

    private static void EnsureStarted()
    {
        if (_handler == null) Start();
    }

    private static ITraceHandler Start()
    {
        lock (Gate)
        {
            // A thread that waited at the lock finds the handler made by the one before it and
            // must not build a second.
            if (_handler is { } started) return started;
            try
            {
                return ApplySettings(SettingsSource() ?? LogSettings.CreateDefaultSettings());
            }
            catch (Exception exception)
            {
                // If Init threw, Use had already stored the handler, and that one reports the
                // error. If the failure came earlier, as from SettingsSource, _handler is still
                // null and the default settings are applied. An exception from this second attempt
                // reaches the caller.
                ITraceHandler handler = _handler ?? ApplySettings(LogSettings.CreateDefaultSettings());
                handler.TraceException(exception, important: true);
                return handler;
            }
        }
    }

    private static ITraceHandler ApplySettings(LogSettings settings)
    {
        _settings = settings;
        _activeTypes = (settings.AnyType ? GetAllTypes() : settings.Types).ToHashSet();
        _activeTags = (settings.AnyTag ? GetAllTags() : settings.Tags).ToHashSet();
        // Comes after both sets are filled, since LoadState hands them to LogState, and before
        // _handler is set, so that other threads do not see a half-finished start.
        LoadState();
        return Use(LogState.IsFileLoggingEnabled ? GetHandlerByType(HandlerType.FileHandler) : GetHandlerFrom(settings.BuildHandlers));
    }

    private static void LoadState()
    {
        _activeTags = LogState.LoadTags(_activeTags);
        _activeTypes = LogState.LoadTypes(_activeTypes);
    }

    private static ITraceHandler Use(ITraceHandler handler)
    {
        // Stored before Init, so that a record logged during Init finds a handler and does not
        // enter Start again.
        _handler = handler;
        handler.Init();
        return handler;
    }

    private static ITraceHandler GetHandlerFrom(List<HandlerType> types) => types.Count switch
    {
        0 => new EmptyTraceHandler(),
        1 => GetHandlerByType(types[0]),
        _ => new CompositeTraceHandler([.. types.Select(GetHandlerByType)]),
    };

    /// <summary>
    /// The console and file handlers read ProjectContextResolver and fail without a registered
    /// project. A type not listed here gives a handler of the empty kind.
    /// </summary>
    private static ITraceHandler GetHandlerByType(HandlerType type) => type switch
    {
        HandlerType.ConsoleHandler => new EngineConsoleTraceHandler(TagUtility, ProjectContextResolver.Logger),
        HandlerType.FileHandler => new FileTraceHandler(TagUtility, ProjectContextResolver.Version.ClientVerString, AppPaths.Data),
        _ => new EmptyTraceHandler(),
    };
}
