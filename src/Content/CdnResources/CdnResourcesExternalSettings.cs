namespace QN.Utils.CdnResourcesDownloadSystem;

/// <summary>Which images every pack of one owner has, and where they lie.</summary>
public sealed record CdnResourcesExternalSettings
{
    /// <summary>Without one of these a pack is not ready.</summary>
    public required IReadOnlyList<string> ResourceNames { get; init; }

    public IReadOnlyList<string> OptionalResourceNames { get; init; } = [];

    /// <summary>The base address. While it is empty there is no server, and nothing is downloaded.</summary>
    public required Func<string> BaseResourcesDownloadUrlGetter { get; init; }

    public DownloadIntervalSet ResourcesDownloadIntervalSet { get; init; } = DownloadIntervalSet.Default;

    public LogCallback LogCallback { get; init; } = static (_, _) => { };

    /// <summary>{0} is the base address, {1} the pack, {2} the image.</summary>
    public required string RemoteResourcePathFormat { get; init; }

    /// <summary>{0} is the image's file name without its ending.</summary>
    public required string EmbeddedResourcePathFormat { get; init; }

    /// <summary>{0} is the program's data folder, {1} the image's file name.</summary>
    public required string CachedResourcePathFormat { get; init; }

    /// <summary>Go on downloading for packs that can be shown already, until each of their images is in the cache.</summary>
    public bool RestartDownloadsForReadyResourcePacks { get; init; }

    internal string GetUrl(string baseUrl, string packId, string imageName) => string.Format(RemoteResourcePathFormat, baseUrl, packId, imageName);

    internal string GetEmbeddedPath(string packId, string imageName) => string.Format(EmbeddedResourcePathFormat, $"{packId}_{imageName}");

    internal string GetCachedPath(string packId, string imageName) => string.Format(CachedResourcePathFormat, AppPaths.Data, $"{packId}_{imageName}.png");
}
