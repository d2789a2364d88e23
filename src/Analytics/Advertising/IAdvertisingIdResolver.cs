namespace QN.Analytics.AdvertisingId;

/// <summary>A platform that gives its players an id for advertisers. Desktops don't.</summary>
public interface IAdvertisingIdResolver
{
    /// <param name="onDetected">Never called when there is no id to be had.</param>
    void DetectAdvertisingId(Action<string> onDetected);
}
