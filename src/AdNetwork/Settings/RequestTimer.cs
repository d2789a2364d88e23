using System.Diagnostics;

namespace Quarnel.VentrixAdNetwork.Internal;

/// <summary>How many seconds each step took on the way to one ad, and how many are left.</summary>
/// <param name="patience">Of whoever waits for the ad, in seconds.</param>
internal sealed class RequestTimer(AdCommonSettings common, float patience = float.PositiveInfinity)
{
    public const string FullRequest = "full_request_time";
    public const string AdRequest = "exchange_request_time";
    public const string Video = "video_request_time";
    public const string AppMetadata = "app_metadata_request_time";
    public const string VideoPreparing = "video_prepare_time";

    private readonly double _deadline = Time.UnscaledNow + patience;
    private readonly Dictionary<string, float> _seconds = [];

    public static Stopwatch StartNew() => Stopwatch.StartNew();

    public void Record(string name, Stopwatch watch)
    {
        watch.Stop();
        Record(name, (float)watch.Elapsed.TotalSeconds);
    }

    public void Record(string name, float seconds)
    {
        if (name.Length == 0) common.Error("Quarnel.RequestTimer.Record: requestName is null or empty");
        else _seconds[name] = seconds;
    }

    /// <summary>How long a step may take that would have so many seconds for itself. At least one: none at all would mean for ever.</summary>
    public float Limit(float seconds) => (float)Math.Max(1, Math.Min(seconds, _deadline - Time.UnscaledNow));

    /// <summary>0 for what was not measured.</summary>
    public float Get(string name) => _seconds.GetValueOrDefault(name);

    public IReadOnlyDictionary<string, float> Collect() => new Dictionary<string, float>(_seconds);
}
