namespace Quarnel.VentrixAdNetwork.Internal;

// The exchange's own names and numbers, as its standard has them.

/// <param name="nbr">Why there is no bid.</param>
internal sealed record BidResponse(SeatBid[]? seatbid, int? nbr);

internal sealed record SeatBid(Bid[]? bid);

/// <param name="impid">What of the request it is for.</param>
/// <param name="adm">For a film, the list that names it.</param>
/// <param name="adid">The ad, and <paramref name="cid"/> whose it is.</param>
internal sealed record Bid(string? id, string? impid, string? adm, string? adid, string? cid, BidExt? ext);

internal sealed record BidExt(string? clickUrl, string? renderUrl, string? imageUrl, CreativeFormat creativeFormat);

internal enum CreativeFormat { TextAd = 1, Banner = 2, RichMediaAd = 3, VideoAd = 4, NativeAd = 51, Html5Ad = 52, DynamicCreativeAd = 53 }

internal enum NbrMode
{
    UnknownError = 0,
    TechnicalError = 1,
    InvalidRequest = 2,
    KnownWebSpider = 3,
    SuspectedNonHumanTraffic = 4,
    CloudDataCenterOrProxyIP = 5,
    UnsupportedDevice = 6,
    BlockedPublisherOrSite = 7,
    UnmatchedUser = 8,
    DailyReaderCapMet = 9,
    DailyDomainCapMet = 10,
}
