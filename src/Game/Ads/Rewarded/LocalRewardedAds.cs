namespace Tillory.Ads;

/// <summary>An ad of our own, for builds without a network of ads: a page that counts down.</summary>
public sealed class LocalRewardedAds : IRewardedAds
{
    public Task<AdResult> Show() => LocalAdPage.Ask("LocalAd", AdResult.Failed);
}
