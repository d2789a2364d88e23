namespace QN.Utils.CdnResourcesDownloadSystem;

public interface ICdnResourcesInfoProvider
{
    /// <summary>The packs that are wanted now.</summary>
    IReadOnlyList<string> GetResourcePackIds();
}
