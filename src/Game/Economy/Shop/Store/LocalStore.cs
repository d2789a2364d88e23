namespace Tillory.Shop;

/// <summary>A store of our own, for builds that come from no other: everything can be had, and nobody pays.</summary>
public sealed class LocalStore : IStore
{
    public string GetPriceText(IProductInfo product) => "";

    public Task<PurchaseFailReason> Buy(IProductInfo product) => LocalStorePage.Ask("LocalStore", PurchaseFailReason.StoreFailed);
}
