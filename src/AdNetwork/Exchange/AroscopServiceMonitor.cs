namespace Quarnel.VentrixAdNetwork.Internal;

internal sealed class AroscopServiceMonitor : IServiceMonitor
{
    private readonly ServiceMonitorUtility _monitor;
    private readonly EndpointManager _endpoints;

    public AroscopServiceMonitor(ServiceMonitorUtility monitor, EndpointManager endpoints)
    {
        (_monitor, _endpoints) = (monitor, endpoints);
        IsServiceAvailable(force: false);
    }

    public bool IsServiceAvailable(bool force) => _monitor.IsServiceAvailable(_endpoints.CreateRequestUrl(), force);
}
