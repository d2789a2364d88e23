using System.Runtime.CompilerServices;

namespace QN.Utils.CdnResourcesDownloadSystem.ResourceSources;

/// <summary>The packs that came with the program, then those that were downloaded. A place has a pack when it has all its required images.</summary>
internal sealed class FileSystemResourcesSource(CdnResourcesExternalSettings settings, SpriteFileSystemResourceLoader loader) : IResourceSource
{
    private readonly ClassLog _log = new(settings.LogCallback, nameof(FileSystemResourcesSource));

    public bool HasResourcePack(string packId) =>
        settings.ResourceNames.All(name => GetEmbedded(packId, name) != null)
            || settings.ResourceNames.All(name => File.Exists(settings.GetCachedPath(packId, name)));

    public ResourcePack? GetResourcePack(string packId)
    {
        _log.Trace($"Trying to load resource pack '{packId}' from disk or resources");
        ResourcePack? pack = TryLoadFromEmbeddedResources(packId) ?? TryLoadFromDisk(packId);
        if (pack == null) _log.Warning($"Failed to load resources from resources for id {packId} from disk");
        return pack;
    }

    private ResourcePack? TryLoadFromEmbeddedResources(string packId) => TryLoad(packId, name => GetEmbedded(packId, name));

    private ResourcePack? TryLoadFromDisk(string packId) => TryLoad(packId, name => TryLoadResource(settings.GetCachedPath(packId, name)));

    private ResourcePack? TryLoad(string packId, Func<string, Sprite?> load, [CallerMemberName] string method = "")
    {
        var images = new Dictionary<string, Sprite>();
        foreach (string name in settings.ResourceNames)
        {
            if (load(name) is not { } image) return null;
            images[name] = image;
        }
        foreach (string name in settings.OptionalResourceNames)
        {
            if (load(name) is { } image && !images.TryAdd(name, image)) _log.Error($"duplicate resource name '{name}' in resource pack '{packId}'", method);
        }
        return new ResourcePack(packId, images);
    }

    private Sprite? GetEmbedded(string packId, string name) => Assets.Resource<Sprite>(settings.GetEmbeddedPath(packId, name));

    private Sprite? TryLoadResource(string path)
    {
        if (!File.Exists(path)) return null;
        if (loader.LoadResource(path) is { } sprite) return sprite;
        _log.Error($"failed to load resource from path '{path}'");
        // While the file is there nobody downloads the image again.
        SafeCallWrapper.Call(() => File.Delete(path), nameof(TryLoadResource));
        return null;
    }
}
