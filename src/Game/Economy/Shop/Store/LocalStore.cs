namespace Tillory.Shop;

/// <summary>A store of our own, for builds that come from no other: everything can be had, and nobody pays.</summary>
public sealed class LocalStore : IStore
{
    public string GetPriceText(IProductInfo product) => "";

    public async Task<PurchaseFailReason> Buy(IProductInfo product)
    {
        if (Assets.Resource<Template>("LocalStore") is not { } template) return PurchaseFailReason.StoreFailed;
        Node page = template.Create();
        page.Keep();
        PurchaseFailReason answer = await page.Get<LocalStorePage>()!.Answer;
        page.Destroy();
        return answer;
    }
}
