namespace Quarnel.VentrixAdNetwork.Internal;

/// <summary>Who the player is to advertisers: the id that the platform gave last, or nobody.</summary>
internal sealed class UserDetector(AdNetworkSettings settings, AdvertisingIdResolver resolver)
{
    public string AdvertisingId { get; private set; } = "";

    /// <summary>Whoever has not been asked yet has not agreed.</summary>
    public bool IsAdvertisingTrackingLimited => settings.IsAdvertisingTrackingEnabledCallback() != true;

    public async Task Refresh()
    {
        var detected = new TaskCompletionSource<string>();
        resolver.DetectAdvertisingId(id => detected.TrySetResult(id));
        AdvertisingId = await detected.Task;
    }
}
