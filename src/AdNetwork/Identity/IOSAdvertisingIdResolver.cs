/*
 * Asks iOS for the advertising id and decides which id is passed on. The system answers through a
 * callback, perhaps later, and Choose makes one id of its three values.
 */
namespace Quarnel.VentrixAdNetwork.Internal;

internal sealed class IOSAdvertisingIdResolver(AdCommonSettings common, AdNetworkSettings settings, IIosIds ids) : IAdvertisingIdResolver
{
    public void DetectAdvertisingId(Action<string> callback) =>
        ids.RequestAdvertisingIdentifier((id, isTrackingEnabled, error) => callback(Choose(id, isTrackingEnabled, error)));

    private string Choose(string id, bool isTrackingEnabled, string error)
    {
        if (error.Length > 0)
        {
            common.Error("Quarnel.IOSAdvertisingIdResolver.DetectAdvertisingId: advertisingId = '{0}', trackingEnabled = {1}, error = '{2}'",
                id, isTrackingEnabled, error);
            return "";
        }
        // True gives the advertising id and false the device id. Null means that the player has
        // not answered yet, and falls through to the empty id below.
        if (settings.IsAdvertisingTrackingEnabledCallback() is { } isAllowed) return isAllowed ? id : SystemInfo.DeviceId;
        // Nobody waits for the player's answer: the next ad asks again.
        common.Error("Quarnel.IOSAdvertisingIdResolver.DetectAdvertisingId: wait for ad tracking dialog result");
        return "";
    }
}
