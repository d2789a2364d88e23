using System.Collections.Concurrent;

namespace Tillory.Utils;

/// <summary>Where the game's content lies: on the content servers, below their base addresses, and among the game's own files.</summary>
public static class NetUtils
{
    /// <summary>Seconds a request may take.</summary>
    public const float WWWTimeout = 5;

    /// <summary>Seconds without progress after which a bundle's download is given up.</summary>
    public const float WWWBundleTimeout = 25;

    public const float WWWTimeTimeout = 60;

    /// <summary>Seconds for which the list of the server's bundles holds.</summary>
    public const float WWWBundlesXmlExpirationTime = 3600;

    public const int WWWRetryAttempts = 3;

    /// <summary>The index of the saved configs.</summary>
    public const string ConfigsFilename = "configs.xml";

    /// <summary>The list of the server's bundles.</summary>
    public const string BundlesFilename = "bundles.xml";

    private static readonly ConcurrentDictionary<ConfigPack, string> PackLinks = new();

    public static string RuntimePlatformPrefix { get; } = PlatformDetector.GetPlatform() switch
    {
        RuntimePlatform.WindowsPlayer => "STANDALONEWINDOWS64",
        RuntimePlatform.OSXPlayer => "STANDALONEOSX",
        _ => "UNK",
    };

    public static string GetConfigsBasePath() => $"configs/{ProjectContextResolver.Version.ClientShortVerString}/{RuntimePlatformPrefix}";

    /// <summary>The address of what lies beside the configs on the content server, such as pictures. Empty when there is no server.</summary>
    public static string GetConfigsUrl(string folder) =>
        Configs.Current.HasContentServer ? $"{Configs.Current.CdnAddress}/{GetConfigsBasePath()}/{folder}" : "";

    public static string GetConfigsPackLink(ConfigPack pack) =>
        PackLinks.GetOrAdd(pack, static pack => $"{GetConfigsBasePath()}/{pack.ConvertToString().ToLowerInvariant()}.zip");

    public static string GetBundlesLink(BundlesType type) => GetCdnURLByBundleName(type, BundlesFilename);

    public static string GetCdnURLByBundleName(BundlesType type, string bundleName) =>
        $"bundles/{ProjectContextResolver.Version.ClientVerString}/{RuntimePlatformPrefix}/{type.ConvertToString()}/{bundleName}";

    /// <summary>The file of a bundle that came with the game, which has one quality only.</summary>
    public static string GetClientURLByBundleName(string bundleName) => Path.Combine(AppPaths.Content, bundleName + ".bundle");

    public static float BytesToMegabytes(ulong bytes) => bytes / (1024f * 1024);
}
