/*
 * Picks one source for the advertising id when it is constructed and hands later requests to it.
 * The order of the checks decides: the game's own callback comes before iOS, iOS before Android,
 * and after those only macOS has a source. The choice is kept, so settings or a config that change
 * later do not change the source.
 */
namespace Quarnel.VentrixAdNetwork.Internal;

/// <summary>Chooses once who is asked for the player's advertising id. Desktops know of none, but for one kind.</summary>
internal sealed class AdvertisingIdResolver(AdCommonSettings common, AdNetworkSettings settings, AppConfigProvider apps)
{
    private const string Amazon = "Amazon";

    private readonly IAdvertisingIdResolver? _platformResolver = Choose(common, settings, apps);

    public void DetectAdvertisingId(Action<string> onAdvertisingIdDetected)
    {
        // Without a source the callback gets an empty id before this method returns.
        if (_platformResolver == null) onAdvertisingIdDetected("");
        else _platformResolver.DetectAdvertisingId(onAdvertisingIdDetected);
    }

    private static IAdvertisingIdResolver? Choose(AdCommonSettings common, AdNetworkSettings settings, AppConfigProvider apps)
    {
        if (settings.UserIdCallback is { } userId) return new GuardedAdvertisingIdResolver(common, userId);
        if (settings.Ios is { } ios) return new IOSAdvertisingIdResolver(common, settings, ios);
        if (settings.Android is { } android)
        {
            // The store counts only when there is a config: without one it is empty, and the plain
            // Android source is taken whatever OverrideAppStore holds.
            string store = apps.CurrentConfig is not { } app ? "" : settings.OverrideAppStore.Length > 0 ? settings.OverrideAppStore : app.AppStore;
            return store == Amazon ? new AmazonAndroidAdvertisingIdResolver(common, android) : new AndroidAdvertisingIdResolver(common, android);
        }
        return PlatformDetector.GetPlatform() == RuntimePlatform.OSXPlayer ? new GuardedAdvertisingIdResolver(common, static () => SystemInfo.DeviceId) : null;
    }
}
