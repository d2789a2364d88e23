namespace QN.Analytics.Amplitude;

/// <summary>One event as the service's web interface wants it. The names are the service's.</summary>
public record AmplitudeEvent
{
    public string user_id { get; set; } = "";
    public string event_type { get; init; } = "";
    public Dictionary<string, string> user_properties { get; set; } = [];
    public Dictionary<string, object?>? event_properties { get; init; }
    public string device_id { get; set; } = "";

    /// <summary>The service takes the sender's own.</summary>
    public string ip { get; set; } = "$remote";

    public string platform { get; set; } = "";
    public string app_version { get; set; } = "";
    public string language { get; set; } = "";
    public string os_name { get; set; } = "";
    public long session_id { get; set; }
}
