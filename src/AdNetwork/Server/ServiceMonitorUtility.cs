namespace Quarnel.VentrixAdNetwork.Internal;

/// <summary>Knows whether a server is there, from when it last looked. An answer with one of the expected codes counts too.</summary>
internal sealed class ServiceMonitorUtility(
    AdCommonSettings common, AdNetworkSettings settings, AdNetworkHelper helper, Fetch fetch, Func<string> getUrl, params int[] expectedCodes) : IServiceMonitor
{
    private static readonly TimeSpan GoodConditionCheckInterval = TimeSpan.FromMinutes(5);
    private static readonly TimeSpan BadConditionCheckInterval = TimeSpan.FromMinutes(1.5);

    private double _lastCheck = double.NegativeInfinity;
    private bool _isServiceAvailable;

    /// <param name="force">Looks again at once. What it finds is known later.</param>
    public bool IsServiceAvailable(bool force)
    {
        TimeSpan interval = _isServiceAvailable ? GoodConditionCheckInterval : BadConditionCheckInterval;
        if (force || _lastCheck + interval.TotalSeconds < Time.Real) TriggerNewServiceCheck(getUrl());
        return _isServiceAvailable;
    }

    private void TriggerNewServiceCheck(string url)
    {
        if (settings.Platform.Length == 0 || url.Length == 0) return;
        _lastCheck = Time.Real;
        CheckService(url).Forget(helper);
    }

    private async Task CheckService(string url)
    {
        FetchAnswer answer = await fetch.Ask(new FetchRequest(url) { Method = HttpMethod.Head });
        _isServiceAvailable = answer.IsSuccess || expectedCodes.Contains((int)answer.StatusCode);
        common.Info("Quarnel.ServiceMonitorUtility.CheckServiceRoutine: url = '{0}', _isServiceAvailable = {1}", url, _isServiceAvailable);
    }
}
