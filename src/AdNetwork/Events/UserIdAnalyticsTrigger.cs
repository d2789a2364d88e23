namespace Quarnel.VentrixAdNetwork.Internal;

/// <summary>Analytics begin when the player has an advertising id and there is a network. Asked ever more rarely.</summary>
internal sealed class UserIdAnalyticsTrigger
{
    private readonly AdCommonSettings _common;
    private readonly AdNetworkHelper _helper;
    private readonly UserDetector _user;
    private readonly AnalyticsHandler _analytics;

    private float _checkInterval = 3;
    private float _timer;

    public UserIdAnalyticsTrigger(AdCommonSettings common, AdNetworkHelper helper, UserDetector user, AnalyticsHandler analytics, AppConfigProvider apps)
    {
        (_common, _helper, _user, _analytics) = (common, helper, user, analytics);
        if (apps.CurrentConfig != null) helper.SubscribeForUpdate(Update);
    }

    private void Update()
    {
        if (_analytics.IsInitializedSuccessfully) return;
        if (_timer < _checkInterval)
        {
            _timer += Time.UnscaledDelta;
            return;
        }
        _timer = 0;
        _checkInterval *= 2;
        TryInitialize().Forget(_helper);
    }

    private async Task TryInitialize()
    {
        if (_user.AdvertisingId.Length == 0) await _user.Refresh();
        if (_user.AdvertisingId.Length > 0 && _common.InternetReachabilityCallback() != Reachability.None)
            await _analytics.TrySendInitializationEvent(_user.AdvertisingId);
    }
}
