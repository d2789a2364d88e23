namespace Quarnel.VentrixAdNetwork.Internal;

/// <summary>An ad that waits. Its pictures and its film lie in the store.</summary>
internal sealed class CacheItem(CompleteAdResponse ad)
{
    public Guid Id { get; } = Guid.NewGuid();
    public DateTime CachedAt { get; } = Time.Calendar.GetUtcNow().UtcDateTime;
    public string CachedAppIconUrl { get; set; } = "";
    public string CachedStaticUrl { get; set; } = "";
    public string CachedVideoUrl { get; set; } = "";
    public string CachedEndCardUrl { get; set; } = "";

    /// <summary>Without its pictures: those are read when the ad is wanted.</summary>
    public CompleteAdResponse Ad { get; } = ad with
    {
        AppIcon = new Creative(ad.AppIcon.Url, []),
        StaticAd = ad.StaticAd == null ? null : new Creative(ad.StaticAd.Url, []),
        EndCard = ad.EndCard == null ? null : new Creative(ad.EndCard.Url, []),
    };

    public bool Uses(string path) => path == CachedAppIconUrl || path == CachedStaticUrl || path == CachedVideoUrl || path == CachedEndCardUrl;
}
