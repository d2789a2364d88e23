/*
 * Passes each availability question to the monitor it was given, together with the ads address
 * that was read from the settings once, at construction.
 */
namespace Quarnel.VentrixAdNetwork.Internal;

internal sealed class EpomServiceMonitor : IServiceMonitor
{
    private readonly ServiceMonitorUtility _monitor;
    private readonly string _endpoint;

    public EpomServiceMonitor(ServiceMonitorUtility monitor, AdNetworkSettings settings)
    {
        (_monitor, _endpoint) = (monitor, settings.Servers.Ads);
        IsServiceAvailable(force: false);
    }

    public bool IsServiceAvailable(bool force) => _monitor.IsServiceAvailable(_endpoint, force);
}
