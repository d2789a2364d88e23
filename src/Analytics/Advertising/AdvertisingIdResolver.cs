namespace QN.Analytics.AdvertisingId;

/// <summary>Asks the platform once who the player is to advertisers.</summary>
public sealed class AdvertisingIdResolver(IAdvertisingIdResolver? platform)
{
    /// <summary>Null when none was found.</summary>
    public string? LastDetectedAdvertisingId { get; private set; }

    public void DetectAdvertisingId(Action<string>? onDetected) => platform?.DetectAdvertisingId(id => OnAdvertisingIdDetected(id, onDetected));

    public void OnAdvertisingIdDetected(string id, Action<string>? onDetected)
    {
        LastDetectedAdvertisingId = id;
        onDetected?.Invoke(id);
    }
}
