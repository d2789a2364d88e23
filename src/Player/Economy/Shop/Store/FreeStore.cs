namespace Tillory.Shop;

/// <summary>The store of testers and makers: everything can be had, and nobody pays.</summary>
public sealed class FreeStore : IStore
{
    public string GetPriceText(IProductInfo product) => "";

    public Task<PurchaseFailReason> Buy(IProductInfo product) => FreeStorePage.Ask("FreeStore", PurchaseFailReason.StoreFailed);
}
