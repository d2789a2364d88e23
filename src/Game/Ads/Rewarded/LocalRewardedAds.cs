namespace Tillory.Ads;

/// <summary>An ad of our own, for builds without a network of ads: a page that counts down.</summary>
public sealed class LocalRewardedAds : IRewardedAds
{
    public async Task<AdResult> Show()
    {
        if (Assets.Resource<Template>("LocalAd") is not { } template) return AdResult.Failed;
        Node page = template.Create();
        page.Keep();
        AdResult result = await page.Get<LocalAdPage>()!.Result;
        page.Destroy();
        return result;
    }
}
