namespace Quarnel.VentrixAdNetwork.Internal;

/// <summary>A file in the store.</summary>
internal sealed record CachedFileEntry(string CachedUrl, DateTime CachedAt);

/// <param name="CachedUrl">The file's path. Empty when there is none.</param>
internal sealed record CacheResultDto(string CachedUrl, ErrorDto Error)
{
    public bool Success => CachedUrl.Length > 0;
}
