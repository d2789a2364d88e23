namespace QN.Utils;

/// <summary>The stores a build can be made for.</summary>
public static class StoreDetector
{
    public const string MsStoreName = "msstore";
    public const string UdpStoreName = "udp";
    public const string AppleStoreName = "ios";
    public const string GoogleStoreName = "google";
    public const string AmazonStoreName = "amazon";
    public const string SteamStoreName = "steam";
    public const string AgRuStoreName = "agru";

    /// <summary>The one this build is for.</summary>
    public static string CurrentStore => GoogleStoreName;
}
