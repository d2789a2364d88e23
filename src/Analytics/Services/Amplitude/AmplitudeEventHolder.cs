namespace QN.Analytics.Amplitude;

/// <summary>The body of a request.</summary>
public sealed record AmplitudeEventHolder<T>(string api_key, T[] events) where T : AmplitudeEvent
{
    public override string ToString() => $"{events.Length} events";
}
