namespace QN.Analytics.Amplitude;

/// <summary>Whoever pays is always counted, others only in some countries: each event has its price.</summary>
public sealed class AmplitudeFilter(Func<bool> isPayer, Func<bool> isAvailableInCurrentCountry)
{
    public bool CanLogEvent(string? name) => !string.IsNullOrEmpty(name) && (isPayer() || isAvailableInCurrentCountry());
}
