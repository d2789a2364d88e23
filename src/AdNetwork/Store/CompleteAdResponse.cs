namespace Quarnel.VentrixAdNetwork.Internal;

/// <summary>An ad with all that it takes to show it.</summary>
internal sealed record CompleteAdResponse
{
    public required AdRequestType Type { get; init; }
    public required string PlacementName { get; init; }
    public string AppTitle { get; init; } = "";
    public string AppDescription { get; init; } = "";
    public required Creative AppIcon { get; init; }

    /// <summary>None when the ad is a film.</summary>
    public Creative? StaticAd { get; init; }

    /// <summary>Where the film is: at a server, then in a file of this machine.</summary>
    public string VideoUrl { get; init; } = "";

    /// <summary>Stands over the film when it is over.</summary>
    public Creative? EndCard { get; init; }

    public string RedirectUrl { get; init; } = "";
    public string CustomCreativeId { get; init; } = "";
    public bool IsCached { get; init; }
    public string ImpressionUrl { get; init; } = "";
    public string ClickUrl { get; init; } = "";
    public string AdCompanyId { get; init; } = "";
    public string AdUnitId { get; init; } = "";
    public string RequestUrl { get; init; } = "";
    public string PlacementId { get; init; } = "";

    public bool IsRewardedAd => Type == AdRequestType.RewardedVideo;

    public AdUnit ToAdUnit() => new(
        StaticAd == null ? null : new StaticAdUnit(StaticAd.Sprite),
        VideoUrl.Length == 0 ? null : new VideoAdUnit(VideoUrl, null),
        new StaticAdUnit(EndCard?.Sprite),
        new AppMetadata(AppTitle, AppDescription, AppIcon.Sprite));
}
