using QN.Utils.CdnResourcesDownloadSystem.ResourceSources;

namespace QN.Utils.CdnResourcesDownloadSystem;

/// <summary>
/// Hands out packs of images that are neither in the build nor in bundles, such as those of a sale offer: from memory, from what came with the
/// program, or from what it has downloaded. A pack is ready when all its required images are there.
/// </summary>
public sealed class CdnResourcesManager
{
    private readonly ICdnResourcesInfoProvider _infoProvider;
    private readonly CdnResourcesExternalSettings _settings;
    private readonly CdnResourcesDownloadManager _downloads;
    private readonly MemoryResourceSource _memory = new();
    private readonly IResourceSource[] _sources;
    private readonly ClassLog _log;

    public CdnResourcesManager(ICdnResourcesInfoProvider infoProvider, CdnResourcesExternalSettings settings)
    {
        var loader = new SpriteFileSystemResourceLoader(settings.LogCallback);
        _infoProvider = infoProvider;
        _settings = settings;
        _downloads = new CdnResourcesDownloadManager(settings, loader);
        _sources = [_memory, new FileSystemResourcesSource(settings, loader)];
        _log = new ClassLog(settings.LogCallback, nameof(CdnResourcesManager));
    }

    /// <summary>Downloads what is wanted now, and nothing else. To be called whenever that has changed.</summary>
    public void RefreshResourcesDownloads()
    {
        _downloads.StopAllCurrentDownloads();
        foreach (string packId in _infoProvider.GetResourcePackIds())
        {
            // The id comes from outside and becomes part of a path on this device.
            if (!AppPaths.IsFileName(packId)) _log.Error($"'{packId}' cannot be the id of a resource pack");
            else if (_settings.RestartDownloadsForReadyResourcePacks || !IsResourcePackReady(packId)) _downloads.AddResourcesDownload(packId);
        }
    }

    public bool IsResourcePackReady(string packId)
    {
        if (AppPaths.IsFileName(packId))
        {
            foreach (IResourceSource source in _sources)
            {
                if (!source.HasResourcePack(packId)) continue;
                if (source != _memory) _log.Trace($"found resource pack for id '{packId}' in '{source.GetType().Name}'");
                return true;
            }
        }
        _log.Trace($"resource pack for id '{packId}' is not ready");
        return false;
    }

    /// <summary>Null when the pack is not ready. One that was handed out stays in memory.</summary>
    public ResourcePack? GetResourcePack(string packId)
    {
        if (!IsResourcePackReady(packId))
        {
            _log.Trace($"Can't find resources for id '{packId}' in local storages");
            return null;
        }
        foreach (IResourceSource source in _sources)
        {
            if (source.GetResourcePack(packId) is not { } pack) continue;
            _memory.Add(pack);
            if (source != _memory) _log.Trace($"loaded resources for id '{packId}' from '{source.GetType().Name}'");
            return pack;
        }
        _log.Error("Something strange happened. One of the sources reports having needed resources, but then every source returns null");
        return null;
    }

    /// <summary>Ends all downloads for good.</summary>
    public void Deinit() => _downloads.Deinit();
}
