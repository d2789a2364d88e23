namespace QN.Backend;

public enum ConnectionStatus
{
    Stable,
    ReconnectRequest,
    ReconnectProcess,
}
