namespace Quarnel.VentrixAdNetwork.Internal;

/// <summary>Makes an ad of what the exchange bids.</summary>
internal sealed class AroscopServiceManager(
    AdCommonSettings common, UserDetector user, RequestManager<BidResponse> requests, CacheStateManager files, MetadataHandler metadata)
    : ServiceManager<BidResponse>(common, user, requests)
{
    private readonly VastParser _vastParser = new(common);

    protected override async Task<CompleteAdResponse> Assemble(AdResponse<BidResponse> response, BidResponse payload)
    {
        if (payload.nbr is { } reasonForNone)
        {
            TellReason(reasonForNone);
            throw response.ToFailure(CloseReason.Error_InvalidResponse);
        }
        if (FindFault(payload.seatbid) is { } fault) throw Invalid(response, "ValidateBidResponse", fault);
        Bid bid = SelectBid(payload.seatbid![0].bid!);
        Creative? picture = null;
        string film = "";
        if (bid.ext!.creativeFormat == CreativeFormat.Banner) picture = await LoadBanner(response, bid.ext);
        else if (bid.ext.creativeFormat == CreativeFormat.VideoAd)
            film = _vastParser.TryParse(bid.adm) ?? throw Invalid(response, "OnVideoAdRequestDone", "unsupported VAST layout");
        else throw Invalid(response, "OnAdRequestDone", $"invalid creative format = {bid.ext.creativeFormat}", CloseReason.Error_InvalidCreativeFormat);
        (AdNetworkAppMetadata? app, CloseReason reason) = await metadata.TryLoadMetadata(bid, response.Request.RequestTimer);
        if (app == null) throw response.ToFailure(reason);
        return new CompleteAdResponse
        {
            Type = response.Request.Type,
            PlacementName = response.Request.PlacementName,
            AppTitle = app.Title,
            AppDescription = app.Description,
            AppIcon = app.Icon,
            StaticAd = picture,
            VideoUrl = film,
            RedirectUrl = app.RedirectUrl,
            CustomCreativeId = app.CustomCreativeId,
            ImpressionUrl = bid.ext.renderUrl!,
            ClickUrl = bid.ext.clickUrl!,
            AdCompanyId = bid.cid ?? "",
            AdUnitId = bid.adid ?? "",
            RequestUrl = response.Url,
        };
    }

    private async Task<Creative> LoadBanner(AdResponse<BidResponse> response, BidExt banner)
    {
        if (string.IsNullOrEmpty(banner.imageUrl)) throw Invalid(response, "OnBannerAdRequestDone", "no image url");
        return await files.LoadPicture(CachedFileType.Static, banner.imageUrl, response.Request.RequestTimer)
            ?? throw Invalid(response, "OnBannerImageLoaded", $"failed to load texture from '{Links.WithoutQuery(banner.imageUrl)}'");
    }

    /// <summary>Only the first seat counts, and each of its bids must be whole.</summary>
    private static string? FindFault(SeatBid[]? seats) => seats switch
    {
        null => "no seatbid provided",
        [] => "empty seatbid",
        [{ bid: [] }, ..] => "empty bids",
        [{ bid: { } bids }, ..] => bids.Select(FindFault).FirstOrDefault(static fault => fault != null),
        _ => "no bid provided",
    };

    private static string? FindFault(Bid bid) =>
        bid.ext == null ? "empty bid.ext"
        : string.IsNullOrEmpty(bid.ext.renderUrl) ? "empty bid.ext.renderUrl"
        : string.IsNullOrEmpty(bid.ext.clickUrl) ? "empty bid.ext.clickUrl"
        : null;

    private void TellReason(int reason)
    {
        if (!Enum.IsDefined((NbrMode)reason)) Common.Error("Quarnel.AroscopServiceManager.LogNbrStatus: unexpected value = {0}", reason);
        else if ((NbrMode)reason <= NbrMode.InvalidRequest) Common.Error("Quarnel.AroscopServiceManager.LogNbrStatus: reason = {0}", (NbrMode)reason);
        else Common.Warning("Quarnel.AroscopServiceManager.LogNbrStatus: reason = {0}", (NbrMode)reason);
    }

    private Bid SelectBid(Bid[] bids)
    {
        if (bids.Length == 1) return bids[0];
        if (bids.FirstOrDefault(static bid => bid.impid == "video") is { } film) return film;
        Common.Warning("Quarnel.AroscopServiceManager.SelectBid: use bid = {0} (unexpected)", bids[0].id);
        return bids[0];
    }
}
