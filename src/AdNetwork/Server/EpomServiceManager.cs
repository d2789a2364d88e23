/*
 * Turns an ad server's answer into a complete ad, or throws a failure that names what is missing.
 * Assemble first checks for pictures or films, one icon and one impression beacon, then loads the
 * icon through the file cache. Without films it goes on to load a static picture; with them it
 * takes the film's address and tries for an end card. PickUrl and PickImpression log a fault and
 * return null, and their callers decide whether that ends the ad.
 */
using System.Globalization;

namespace Quarnel.VentrixAdNetwork.Internal;

/// <summary>Makes an ad of what the ad server answers: an icon, and either a picture or a film with perhaps a last picture.</summary>
internal sealed class EpomServiceManager(AdCommonSettings common, UserDetector user, RequestManager<EpomResponse> requests, CacheStateManager files)
    : ServiceManager<EpomResponse>(common, user, requests)
{
    protected override async Task<CompleteAdResponse> Assemble(AdResponse<EpomResponse> response, EpomResponse payload)
    {
        // Only null counts as missing. An empty film array passes here and is refused further
        // down, as an invalid video url.
        if (payload.Videos == null && payload.Images == null) throw Invalid(response, "OnCommonAdRequestDone", "no videos or images");
        string? icon = PickUrl(payload.Icons, "icon", "TryGetIconUrl");
        // Without an icon the beacons are not looked at, so only the icon's fault is logged.
        if (icon == null || PickImpression(payload.Beacons) is not { } impression)
            throw Invalid(response, "OnCommonAdRequestDone", "invalid icon or impression beacon");
        RequestTimer timer = response.Request.RequestTimer;
        // The icon is loaded inside the initializer, so a failure throws before there is an ad. It
        // is the one failure in this class that passes a close reason of its own.
        var ad = new CompleteAdResponse
        {
            Type = response.Request.Type,
            PlacementName = response.Request.PlacementName,
            AppTitle = payload.Title ?? "",
            AppDescription = payload.Description ?? "",
            AppIcon = await files.LoadPicture(CachedFileType.Icon, icon, timer)
                ?? throw Invalid(response, "LoadIconTexture", $"failed to load texture from '{Links.WithoutQuery(icon)}'",
                    CloseReason.Error_AppIconRequestError),
            RedirectUrl = payload.Customization?.redirect_url ?? "",
            ImpressionUrl = impression,
            ClickUrl = payload.ClickUrl ?? "",
            AdCompanyId = payload.Customization?.campaign_name ?? "",
            AdUnitId = payload.Customization?.ad_id ?? "",
            RequestUrl = response.Url,
            PlacementId = payload.PlacementId.ToString(CultureInfo.InvariantCulture),
        };
        // Films alone decide the kind of ad: pictures that come beside a film are for its end
        // card.
        if (payload.Videos == null) return ad with { StaticAd = await LoadStaticAd(response, payload.Images) };
        Creative? endCard = await TryLoadEndCard(payload.Images, timer);
        // Only the address is taken; the film itself is not loaded in this method.
        string film = PickUrl(payload.Videos, "video", "TryGetVideoUrl") ?? throw Invalid(response, "OnVideoAdReady", "invalid video url");
        return ad with { VideoUrl = film, EndCard = endCard };
    }

    private async Task<Creative> LoadStaticAd(AdResponse<EpomResponse> response, Media[]? images)
    {
        // Both a bad address and a failed load end the ad, since a static ad has nothing but this
        // picture to show.
        string url = PickUrl(images, "image", "TryGetImageUrl") ?? throw Invalid(response, "OnStaticAdReady", "invalid static ad url");
        return await files.LoadPicture(CachedFileType.Static, url, response.Request.RequestTimer)
            ?? throw Invalid(response, "LoadStaticAdTexture", $"failed to load texture from '{Links.WithoutQuery(url)}'");
    }

    /// <summary>A film is shown without one, too.</summary>
    private async Task<Creative?> TryLoadEndCard(Media[]? images, RequestTimer timer)
    {
        // A film without a picture array is normal and is not logged. An array without exactly one
        // usable address gives a warning, and the film goes on without an end card.
        if (images == null || PickUrl(images, "image", "TryGetEndCardUrl", TraceType.Warning) is not { } url) return null;
        Creative? endCard = await files.LoadPicture(CachedFileType.EndCard, url, timer);
        if (endCard == null) Common.Error("Quarnel.EpomServiceManager.TryLoadEndCard: failed to load texture from '{0}'", Links.WithoutQuery(url));
        return endCard;
    }

    private string? PickImpression(Beacon[]? beacons)
    {
        // The order of the cases matters: after null and the count, exactly one element is left to
        // judge. Its type is checked before its address. A null element matches no property
        // pattern and needs the case near the end. Two beacons, for example, give 'invalid beacon
        // count 2 found in response'.
        string? fault = beacons switch
        {
            null => "null beacon array found in response",
            { Length: not 1 } => $"invalid beacon count {beacons.Length} found in response",
            [{ Type: not "impression" } beacon] => $"invalid beacon type '{beacon.Type}' found in response",
            [{ } beacon] when string.IsNullOrWhiteSpace(beacon.Url) => $"invalid impression beacon url '{beacon.Url}' found in response",
            [null] => "invalid beacon type '' found in response",
            _ => null,
        };
        // No fault means exactly one beacon, which is not null and has an address, so the access
        // cannot fail.
        if (fault == null) return beacons![0].Url;
        Common.Error("Quarnel.EpomServiceManager.TryGetImpressionBeacon: {0}", fault);
        return null;
    }

    /// <summary>There must be exactly one, with an address.</summary>
    private string? PickUrl(Media[]? media, string kind, string operation, TraceType seriousness = TraceType.Error)
    {
        // The count must be checked before media[0] is read, which would throw on an empty array.
        // A null element is treated like one without an address.
        string? fault = media switch
        {
            null => $"null {kind} array found in response",
            { Length: not 1 } => $"invalid {kind} count {media.Length} found in response",
            _ when string.IsNullOrWhiteSpace(media[0]?.Url) => $"invalid {kind} url '{media[0]?.Url}' found in response",
            _ => null,
        };
        if (fault == null) return media![0].Url;
        Common.LogFormatCallback(seriousness, "Quarnel.EpomServiceManager.{0}: {1}", [operation, fault]);
        return null;
    }
}
