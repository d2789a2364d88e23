/*
 * Tells analytics and crash reports what kind of connection the device has, at Init and on each
 * change.
 */
namespace Tillory.Core.Controller.Analytics;

public sealed class InternetAnalyticsSubController : BaseAnalyticsSubController
{
    public override void Init()
    {
        RefreshOn(InternetConnection.OnReachabilityChanged);
        // Crash reports thus know the connection before the saved game has loaded.
        UpdateUserProperties();
    }

    public override void UpdateUserProperties()
    {
        // Reads the cached value, so no new check is made here.
        string connection = InternetConnection.CachedReachability switch
        {
            Reachability.None => "None",
            Reachability.Mobile => "Mobile",
            Reachability.LocalNetwork => "Wi-Fi",
            _ => "Unsupported",
        };
        UserProperty.Tell(UserProperties.NetworkReachability, connection);
        CustomCrashlyticsLogger.Current?.SetNetworkReachabilityValue(connection);
    }
}
