/*
 * Keeps at most one stored ad for each request type. TryPerformPreload starts a Preload for each
 * type that lacks one, which asks the service, stores the files and puts the item into _items.
 * TryConsumeCachedItem takes it out and starts fetching its successor, while PrepareFreshAd serves
 * a wish the cache could not meet. The file store asks through IsInUse which paths are still
 * claimed by an item in _needed, so that list has to be kept in step with loading and showing.
 * OnShowFinished must follow each show, to let go of the files of the ad shown.
 */
namespace Quarnel.VentrixAdNetwork.Internal;

/// <summary>Has an ad of each kind ready before anybody wants it, while the player cooks.</summary>
internal sealed class CacheManager
{
    private static readonly TimeSpan TimeToLive = TimeSpan.FromHours(1);

    private readonly AdCommonSettings _common;
    private readonly AdNetworkSettings _settings;
    private readonly AdNetworkHelper _helper;
    private readonly IServiceManager _services;
    private readonly AnalyticsHandler _analytics;
    private readonly CacheStateManager _files;
    private readonly AppConfigProvider _apps;
    private readonly IIpResolver _ip;

    /// <summary>
    /// The types whose Preload is running. Together with _items it prevents a type from being
    /// fetched twice.
    /// </summary>
    private readonly HashSet<AdRequestType> _inProgress = [];
    private readonly Dictionary<AdRequestType, CacheItem> _items = [];

    /// <summary>Whose files must stay: those that wait, are being stored, or are on the screen.</summary>
    private readonly List<CacheItem> _needed = [];

    /// <summary>
    /// The ad taken for the show, which stays in _needed until OnShowFinished. It is null when a
    /// fresh ad has no film, as nothing was stored for it.
    /// </summary>
    private CacheItem? _shown;

    public CacheManager(AdCommonSettings common, AdNetworkSettings settings, AdNetworkHelper helper, IServiceManager services, AnalyticsHandler analytics,
        CacheStateManager files, AppConfigProvider apps, IIpResolver ip)
    {
        (_common, _settings, _helper, _services, _analytics, _files, _apps, _ip) = (common, settings, helper, services, analytics, files, apps, ip);
        files.IsInUse = path => _needed.Exists(item => item.Uses(path));
        // Without Init nothing is preloaded at all: TryConsumeCachedItem returns before its own
        // call to TryPerformPreload as long as _items is empty.
        if (settings.IsPreloadEnabled) helper.ExecuteOnStart(Init);
    }

    /// <summary>The ad that waits, if there is one. It no longer waits then, and the next is fetched.</summary>
    public CompleteAdResponse? TryConsumeCachedItem(AdRequestType type, string placementName)
    {
        // Taken out before it is examined, so a stale or broken item is not offered again and its
        // type is free for the preload below.
        if (!_items.Remove(type, out CacheItem? item)) return null;
        CompleteAdResponse? ad = null;
        // An ad cached at 12:00 is still good at 13:00 sharp and expired right after. The time
        // runs from the creation of the item, before its files are stored.
        if (item.CachedAt + TimeToLive < Time.Calendar.GetUtcNow().UtcDateTime)
            _common.Info("Quarnel.CacheManager.TryConsumeCachedItem: cache item '{0}' is expired, removing it", item.Id);
        else if ((ad = TryCreateCompleteAdResponseFromCache(item, placementName)) == null)
            _common.Warning("Quarnel.CacheManager.TryConsumeCachedItem: cache item '{0}' contains invalid data, removing it", item.Id);
        // A rejected item gives up its files now; one that will be shown keeps them until
        // OnShowFinished.
        if (ad == null) _needed.Remove(item);
        else _shown = item;
        TryPerformPreload();
        return ad;
    }

    /// <summary>Makes an ad ready that nobody had fetched before: a film must be here, whole, before it begins.</summary>
    public async Task<CompleteAdResponse> PrepareFreshAd(CompleteAdResponse ad, AdRequest request)
    {
        if (ad.VideoUrl.Length == 0) return ad;
        float timeOut = request.RequestTimer.Limit(_settings.WebRequestTimeOut);
        CacheResultDto film = await _files.SaveVideo(ad.VideoUrl, timeOut, request.RequestTimer);
        // Check throws before anything is assigned, so a film that failed leaves both _shown and
        // _needed as they were.
        _shown = new CacheItem(ad) { CachedVideoUrl = Check(film, CloseReason.Error_VideoError, ad, request) };
        _needed.Add(_shown);
        return ad with { VideoUrl = film.CachedUrl };
    }

    /// <summary>The ad is no longer on the screen, and its files may go.</summary>
    public void OnShowFinished()
    {
        // Struck off before CleanUp, or IsInUse would still claim the files. After a show that
        // failed early there may be nothing to strike off.
        if (_shown != null) _needed.Remove(_shown);
        _shown = null;
        _files.CleanUp();
    }

    private void Init()
    {
        // The old files are cleared before the first preload stores new ones.
        _files.CleanupCacheDirectoryOnStartup();
        TryPerformPreload();
    }

    private void TryPerformPreload()
    {
        if (_ip.IP == null)
        {
            // Never twice, however often somebody asks before it is known.
            _ip.OnIpResolved -= OnIpResolved;
            _ip.OnIpResolved += OnIpResolved;
            return;
        }
        foreach (AdRequestType type in Enum.GetValues<AdRequestType>())
            if (ShouldPreloadCacheItem(type)) Preload(type).Forget(_helper);
    }

    private void OnIpResolved(System.Net.IPAddress address)
    {
        // Heard once only; TryPerformPreload subscribes again if the address is still missing.
        _ip.OnIpResolved -= OnIpResolved;
        TryPerformPreload();
    }

    /// <summary>
    /// A type without a placement key is never asked for.
    /// </summary>
    private bool ShouldPreloadCacheItem(AdRequestType type) =>
        !_items.ContainsKey(type) && !_inProgress.Contains(type) && !string.IsNullOrEmpty(_apps.GetPlacementKey(type));

    private async Task Preload(AdRequestType type)
    {
        // Nobody has asked for this ad yet, so it has no placement name;
        // TryCreateCompleteAdResponseFromCache fills in the real one.
        var request = new AdRequest(type, "", new RequestTimer(_common));
        CacheItem? item = null;
        // Entered before the first await, so that another TryPerformPreload in the meantime passes
        // this type over.
        _inProgress.Add(type);
        try
        {
            CompleteAdResponse ad = await _services.ProcessAdRequest(request);
            // Listed before its files are stored: a show or another preload may end meanwhile and
            // call CleanUp, which must find these files claimed.
            _needed.Add(item = new CacheItem(ad));
            await Store(item, ad, request);
            // Only now can the ad be consumed, when Store has gone through without throwing.
            _items[type] = item;
            _analytics.SendAdCachedEvent(ad, request.RequestTimer);
        }
        catch (Exception exception)
        {
            if (item != null) _needed.Remove(item);
            OnPreloadFailed(request, exception, item);
        }
        // Reached after success and failure alike. A failed type is not tried again here but with
        // the next TryPerformPreload, and CleanUp comes after its item was struck off.
        _inProgress.Remove(type);
        _files.CleanUp();
    }

    private void OnPreloadFailed(AdRequest request, Exception exception, CacheItem? item)
    {
        if (exception is not AdFailure failure)
        {
            _common.LogExceptionCallback(exception);
            failure = new AdFailure(CloseReason.Error_UnexpectedException, request.ToAdData());
        }
        string kind = request.IsRewardedAd ? "Rewarded" : "Interstitial";
        // Without an item the service gave no ad; with one, the ad came but storing it failed.
        if (item == null) _common.Warning("Quarnel.CacheManager.On{0}AdError: closeReason = {1}", kind, failure.Reason);
        else _common.Warning("Quarnel.CacheManager.OnCompleteResponseError: cachingKey = {0}, ID = {1}", kind, item.Id);
        if (failure.Reason == CloseReason.Error_BackgroundAppIconError) _common.Error("Quarnel.CacheManager.HandleCompleteResponse: failed to cache app icon");
        if (failure.Reason == CloseReason.Error_BackgroundStaticSpriteError) _common.Error("Quarnel.CacheManager.HandleCompleteResponse: adUnit is invalid");
        _analytics.SendAdFailedEvent(failure.Reason, failure.AdData, request.RequestTimer, isInBackground: true, isFromCache: false);
    }

    private async Task Store(CacheItem item, CompleteAdResponse ad, AdRequest request)
    {
        CacheResultDto icon = await _files.SavePicture(CachedFileType.Icon, ad.AppIcon);
        item.CachedAppIconUrl = Check(icon, CloseReason.Error_BackgroundAppIconError, ad, request);
        if (ad.StaticAd != null)
        {
            CacheResultDto picture = await _files.SavePicture(CachedFileType.Static, ad.StaticAd);
            item.CachedStaticUrl = Check(picture, CloseReason.Error_BackgroundStaticSpriteError, ad, request);
            // An ad with a picture is complete here: neither an end card nor a film is stored for
            // it.
            return;
        }
        // The end card does not pass through Check, so failing to store it does not spoil the ad,
        // unlike the icon, the picture and the film.
        if (ad.EndCard != null) item.CachedEndCardUrl = (await _files.SavePicture(CachedFileType.EndCard, ad.EndCard)).CachedUrl;
        CacheResultDto film = await _files.SaveVideo(ad.VideoUrl, _settings.BackgroundWebRequestTimeOut, request.RequestTimer);
        item.CachedVideoUrl = Check(film, CloseReason.Error_BackgroundVideoError, ad, request);
    }

    private static string Check(CacheResultDto result, CloseReason reason, CompleteAdResponse ad, AdRequest request) =>
        result.Success ? result.CachedUrl : throw AdFailure.Of(reason, request, ad.RequestUrl, result.Error);

    private CompleteAdResponse? TryCreateCompleteAdResponseFromCache(CacheItem item, string placementName)
    {
        CompleteAdResponse ad = item.Ad;
        if (_files.TryLoadFromFile(ad.AppIcon.Url, item.CachedAppIconUrl) is not { } icon)
        {
            _common.Error("Quarnel.CacheManager.TryLoadAppIcon: failed to load app icon from cache item '{0}' (URL: '{1}')", item.Id, item.CachedAppIconUrl);
            return null;
        }
        Creative? picture = ad.StaticAd == null ? null : _files.TryLoadFromFile(ad.StaticAd.Url, item.CachedStaticUrl);
        string film = File.Exists(item.CachedVideoUrl) ? item.CachedVideoUrl : "";
        // One of the two is enough. A film whose file has vanished counts as none, and a missing
        // end card is no reason to refuse the ad.
        if (picture == null && film.Length == 0)
        {
            _common.Error("Quarnel.CacheManager.TryCreateAdUnitFromCache: failed to create ad unit from cache item '{0}' (static URL: '{1}', video URL: '{2}')",
                item.Id, item.CachedStaticUrl, item.CachedVideoUrl);
            return null;
        }
        // A copy is made, and the item's own ad stays without pictures.
        return ad with
        {
            PlacementName = placementName,
            IsCached = true,
            AppIcon = icon,
            StaticAd = picture,
            VideoUrl = film,
            EndCard = ad.EndCard == null ? null : _files.TryLoadFromFile(ad.EndCard.Url, item.CachedEndCardUrl),
        };
    }
}
