namespace Quarnel.VentrixAdNetwork.Internal;

/// <summary>The names of the kinds are those that servers and analytics know.</summary>
internal enum AdRequestType
{
    Interstitial = 0,
    RewardedVideo = 1,
}

/// <param name="PlacementName">Where the ad is wanted. Empty for one that is fetched beforehand.</param>
internal sealed record AdRequest(AdRequestType Type, string PlacementName, RequestTimer RequestTimer)
{
    public string AdType => Type.ToString();

    public bool IsRewardedAd => Type == AdRequestType.RewardedVideo;

    public AdData ToAdData() => AdData.ErrorForPlacement(AdType, PlacementName);
}
