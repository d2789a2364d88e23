namespace QN.Utils.CdnResourcesDownloadSystem.ResourceSources;

/// <summary>The packs that somebody has used already.</summary>
internal sealed class MemoryResourceSource : IResourceSource
{
    private readonly Dictionary<string, ResourcePack> _packs = [];

    public void Add(ResourcePack pack) => _packs[pack.ResourcePackId] = pack;

    public bool HasResourcePack(string packId) => _packs.ContainsKey(packId);

    public ResourcePack? GetResourcePack(string packId) => _packs.GetOrDefault(packId);
}
