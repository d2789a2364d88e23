namespace Tillory.Ads;

/// <summary>Knows our games, and which of them the player has. Only phones can tell.</summary>
public static class AppDetect
{
    /// <summary>Each game by the id that configs of promotions use.</summary>
    private static readonly Dictionary<string, AppConfig> Apps = new()
    {
        ["Tillory"] = new AppConfig("tillory", ["com.quarnel.tillory", "com.quarnel.tillory.int"]),
    };

    private static readonly Dictionary<string, bool> Cache = [];

    static AppDetect() => World.Cleared += Cache.Clear;

    public static IReadOnlyCollection<string> AvailableAppIds => Apps.Keys;

    /// <param name="force">Looks again, though the answer is known from before.</param>
    public static bool IsAppInstalled(string appId, bool force)
    {
        if (!Apps.TryGetValue(appId, out AppConfig? app)) return false;
        if (force || !Cache.TryGetValue(appId, out bool isInstalled)) Cache[appId] = isInstalled = Array.Exists(app.AndroidBundleIds, IsPackageInstalled);
        return isInstalled;
    }

    private static bool IsPackageInstalled(string name) =>
        PlatformAds.InstalledApps is { } find && SafeCallWrapper.Call(() => find(name), nameof(AppDetect)).ValueOrDefault(false);

    /// <param name="IosUrlScheme">Opens the game on phones that tell nothing of packages.</param>
    /// <param name="AndroidBundleIds">Its packages: the one in the store, and those for testers.</param>
    private sealed record AppConfig(string IosUrlScheme, string[] AndroidBundleIds);
}
