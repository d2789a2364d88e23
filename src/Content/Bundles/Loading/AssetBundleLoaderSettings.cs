using System.Security.Cryptography.X509Certificates;

namespace QN.Bundles.AssetBundles;

/// <param name="EnableRemoteBundles">When off, all bundles count as shipped with the program.</param>
/// <param name="InfoFilename">The saved manifest, a file in the data folder.</param>
/// <param name="DownloadTimeout">Seconds of game time after which a download without progress is given up.</param>
/// <param name="InfoExpirationTime">Seconds after which the manifest is fetched again.</param>
/// <param name="EnableParallelTagDownload">The bundles of a tag at once, not one after another.</param>
/// <param name="RetryAttempts">How often a failed download starts over.</param>
public sealed record AssetBundleLoaderSettings(
    bool EnableRemoteBundles,
    string InfoFilename,
    float DownloadTimeout,
    float InfoExpirationTime,
    bool EnableParallelTagDownload,
    int RetryAttempts)
{
    /// <summary>Where the manifest of the bundles lies that came with the program, under the same name.</summary>
    public string ClientFolder { get; init; } = "";

    /// <summary>Base addresses that take the place of those of the current CDN mode.</summary>
    public string[]? CdnOverride { get; init; }

    /// <summary>Decides alone whether the server's certificate is good. Without it the system does.</summary>
    public Func<X509Certificate2, bool>? AcceptsCertificate { get; init; }
}
