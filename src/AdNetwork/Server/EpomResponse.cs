namespace Quarnel.VentrixAdNetwork.Internal;

/// <summary>An ad as the ad server describes it. There is more, which nobody needs.</summary>
internal sealed record EpomResponse(
    string? Type, Beacon[]? Beacons, int PlacementId, string? Title, string? Description, Media[]? Icons, Media[]? Images, Media[]? Videos,
    string? ClickUrl, Customization? Customization);

/// <param name="Type">What it is to tell.</param>
internal sealed record Beacon(string? Type, string? Url);

/// <summary>A picture or a film.</summary>
internal sealed record Media(int Width, int Height, string? Url);

/// <summary>The names are the server's.</summary>
internal sealed record Customization(string? campaign_name, string? ad_id, string? redirect_url);
