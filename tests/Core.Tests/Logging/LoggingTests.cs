/*
 * Gives logging tests a game of their own and undoes it afterwards. The constructor empties the
 * static storage and records, registers Game, points LogUtility at the Settings property and
 * resets it; Dispose puts the test project and the former settings source back. Since Log,
 * LogUtility and Game hold static state, a reset has to follow each such change, or the next test
 * would go on with what was read before.
 */
namespace Tillory.Tests.Logging;

/// <summary>A game with tags, settings and an extended logger of its own, on a fresh device.</summary>
public abstract class LoggingTests : IDisposable
{
    protected const int NoTag = 999;

    /// <summary>
    /// Field initializers run before the constructor body, so this holds the source as it was
    /// before the constructor replaces it.
    /// </summary>
    private readonly Func<LogSettings?> _resource = LogUtility.SettingsSource;

    protected LoggingTests()
    {
        Game.DeviceStorage.DeleteAll();
        Game.Extended.Records.Clear();
        ProjectContextResolver.Register<Game>();
        // The lambda reads Settings when it is called, so a value assigned later in the test is
        // still seen.
        LogUtility.SettingsSource = () => Settings;
        LogUtility.Reset();
    }

    protected LogWatch Console { get; } = new();

    protected LogSettings? Settings { get; set; }

    /// <summary>From now on the settings come from the game's resources.</summary>
    protected void UseResource() => LogUtility.SettingsSource = _resource;

    /// <summary>
    /// Each enumeration takes a new snapshot of the console. A line looks like "Error [Kitchen]
    /// code is FF", with empty brackets for a tag without a name.
    /// </summary>
    protected IEnumerable<string> Lines => Console.Records.Select(record => $"{record.Kind} [{record.Tag}] {record.Text}");

    public void Dispose()
    {
        Console.Dispose();
        ProjectContextResolver.Register<TestProject>();
        LogUtility.SettingsSource = _resource;
        LogUtility.Reset();
        GC.SuppressFinalize(this);
    }

    /// <summary>What a new start of the program would do.</summary>
    protected static void Restart() => LogUtility.Reset();

    protected sealed class Game : IProjectContext
    {
        public static VersionInfo Version { get; } = new(0, 35, 0, 17);
        public static Type? LogTags => typeof(Tags);
        public static IExtendedLogger? Logger => Extended;
        public static EnumSettings EnumSettings { get; } = new();
        public static IDeviceStorage DeviceStorage { get; } = new InMemoryStorage();
        public static ExtendedLogger Extended { get; } = new();
    }

    protected static class Tags
    {
        public const int Kitchen = 100;
        public const int Orders = 118;
        /// <summary>
        /// Shares its number with a built-in tag, which makes the duplicate report appear in tests
        /// that use this game.
        /// </summary>
        public const int Internet = LogTag.Web;
    }

    protected sealed class ExtendedLogger : IExtendedLogger
    {
        public List<string> Records { get; } = [];

        public void TraceMessage(TraceType type, string message) => Records.Add($"{type}: {message}");

        public void TraceException(Exception exception, bool important) => Records.Add($"{exception.GetType().Name}: {exception.Message}, {important}");
    }
}
