/*
 * Reads the advertising id on Android, either from the advertising id info or, for Amazon, from
 * the secure settings. Both classes only supply the read; the guarded base class runs it and turns
 * an exception into an empty id.
 */
namespace Quarnel.VentrixAdNetwork.Internal;

internal sealed class AndroidAdvertisingIdResolver(AdCommonSettings common, IAndroidIds ids) : GuardedAdvertisingIdResolver(common, ids.GetAdvertisingIdInfoId)
{
    private static readonly string[] Harmless = ["GooglePlayServicesNotAvailableException", "Google Play services not available"];

    protected override void OnFailed(Exception exception)
    {
        // The full text holds type names, messages and inner exceptions, so a wrapped one is
        // recognised too. A match only lowers the log to a warning.
        string text = exception.ToString();
        if (Harmless.Any(text.Contains)) Common.Warning("Quarnel.AndroidAdvertisingIdResolver.DetectAdvertisingId: skip exception: {0}", text);
        else base.OnFailed(exception);
    }
}

/// <summary>Whose owner wants to be left alone is known by the device alone.</summary>
internal sealed class AmazonAndroidAdvertisingIdResolver(AdCommonSettings common, IAndroidIds ids) : GuardedAdvertisingIdResolver(common,
    () => ids.GetSecureInt("limit_ad_tracking") != 0 ? SystemInfo.DeviceId : ids.GetSecureString("advertising_id"));
