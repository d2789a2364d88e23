namespace Quarnel.VentrixAdNetwork.Internal;

/// <summary>Whether there may be ads. Analytics know the names.</summary>
internal enum AdNetworkStatus
{
    Unknown = 0,
    Enabled = 1,
    ConfigNotYetReady = 2,
    ConfigUnavailable = 3,
    DisabledByConfig = 4,
    DisabledBySessionLimit = 5,
}

internal sealed class RuntimeState
{
    public AdNetworkStatus Status { get; set; }
}
