namespace Tillory.Autotest;

/// <summary>What the next test is like. Holds until the program ends.</summary>
public static class AutotestSettings
{
    private const int FirstTagOfGame = 100;

    private static (IReadOnlySet<int> Tags, IReadOnlySet<TraceType> Types)? _usual;

    static AutotestSettings() => World.Cleared += static () =>
    {
        _usual = null;
        Strategy = AutotestStrategyType.Simple;
        (StartLevelIndex, LevelsToPlay, LogScreenshots) = (0, int.MaxValue, true);
    };

    public static AutotestStrategyType Strategy { get; set; }

    /// <summary>Among the levels of all farms, counted from 0.</summary>
    public static int StartLevelIndex { get; set; }

    /// <summary>The test ends after so many, or after the last one that there is.</summary>
    public static int LevelsToPlay { get; set; } = int.MaxValue;

    public static bool LogScreenshots { get; set; } = true;

    /// <summary>Everything that the libraries have to say gets into the log.</summary>
    public static bool UseLogs
    {
        get => _usual != null;
        set
        {
            if (value == UseLogs) return;
            if (_usual is { } usual)
            {
                (LogUtility.ActiveTags, LogUtility.ActiveTypes) = usual;
                _usual = null;
                return;
            }
            _usual = (LogUtility.ActiveTags, LogUtility.ActiveTypes);
            LogUtility.ActiveTags = LogUtility.GetAllTags().Where(static tag => tag < FirstTagOfGame).ToHashSet();
            LogUtility.ActiveTypes = LogUtility.GetAllTypes().ToHashSet();
        }
    }
}
