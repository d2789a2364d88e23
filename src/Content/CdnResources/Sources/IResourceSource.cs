namespace QN.Utils.CdnResourcesDownloadSystem.ResourceSources;

internal interface IResourceSource
{
    bool HasResourcePack(string packId);

    ResourcePack? GetResourcePack(string packId);
}
