namespace Tillory.Core.Controller.Ads;

/// <summary>What a platform brings along to show ads of others, and to know our other games. A desktop has none of it.</summary>
public static class PlatformAds
{
    static PlatformAds() => World.Cleared += static () =>
    {
        Mediation = null;
        VideoAds = null;
        InstalledApps = null;
        AdvertisingIds = null;
    };

    public static IAppLovinSdk? Mediation { get; set; }
    public static IVungleSdk? VideoAds { get; set; }

    /// <summary>Looks for an app by the id of its package.</summary>
    public static Func<string, bool>? InstalledApps { get; set; }

    public static IAdvertisingIdResolver? AdvertisingIds { get; set; }
}
