namespace Quarnel.VentrixAdNetwork.Internal;

/// <summary>One event as the service's web interface wants it. The names are the service's.</summary>
internal sealed record AmplitudeEvent(
    string? user_id, string event_type, IReadOnlyDictionary<string, string> user_properties, IReadOnlyDictionary<string, object> event_properties,
    string device_id, string ip, string platform, string os_name, long session_id);

/// <summary>The body of a request.</summary>
internal sealed record AmplitudeEventHolder(string api_key, AmplitudeEvent[] events)
{
    // The key belongs into no log.
    public override string ToString() => $"{events.Length} events";
}
