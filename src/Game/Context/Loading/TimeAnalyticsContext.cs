namespace Tillory.Analytics;

/// <summary>
/// Measures the steps of something long, such as the load of a scene, in seconds and frames, and tells analytics when it is disposed:
/// <c>using var times = new TimeAnalyticsContext("Loading");</c>
/// </summary>
public sealed class TimeAnalyticsContext : IDisposable
{
    private readonly Dictionary<string, object?> _records = [];
    private readonly Moment _begin = Moment.Now;
    private Moment _step = Moment.Now;

    public TimeAnalyticsContext(string placement) => RecordCustom("Placement", placement);

    private static bool IsFeatureEnabled => GameState.SafeInstance?.DefsController.GetFeature(FeatureNames.TimeAnalytics) ?? true;

    public void RecordCustom(string key, object value) => _records["_" + key] = value;

    /// <summary>The step of that name ends here, and the next one begins.</summary>
    public void RecordTime(string key)
    {
        _records[$"{_records.Count:D2}. {key}"] = $"({_step.Passed}) | ({_begin.Passed})";
        _step = Moment.Now;
    }

    /// <summary>What leads to this step and the step itself are measured apart.</summary>
    public async Task RecordAround(string key, Func<Task> step)
    {
        RecordTime("Before " + key);
        await step();
        RecordTime("After " + key);
    }

    public void Dispose()
    {
        if (!IsFeatureEnabled) return;
        RecordTime("Final");
        _records["Total"] = _begin.Passed;
        EventManager.Fire<IAnalyticsEvent>(new TimeAnalyticsEvent(_records));
    }

    private readonly record struct Moment(double Seconds, int Frame)
    {
        public static Moment Now => new(Time.Real, Time.Frame);

        /// <summary>"1.2345 / 67": seconds and frames since then.</summary>
        public string Passed => $"{Time.Real - Seconds:F4} / {Time.Frame - Frame}";
    }
}
