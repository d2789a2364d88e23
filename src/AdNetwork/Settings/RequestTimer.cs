using System.Diagnostics;

namespace Quarnel.VentrixAdNetwork.Internal;

/// <summary>How many seconds each step took on the way to one ad.</summary>
internal sealed class RequestTimer(AdCommonSettings common)
{
    public const string FullRequest = "full_request_time";
    public const string AdRequest = "exchange_request_time";
    public const string Video = "video_request_time";
    public const string AppMetadata = "app_metadata_request_time";
    public const string VideoPreparing = "video_prepare_time";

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

    /// <summary>0 for what was not measured.</summary>
    public float Get(string name) => _seconds.GetValueOrDefault(name);

    public IReadOnlyDictionary<string, float> Collect() => new Dictionary<string, float>(_seconds);
}
