namespace Tillory.Shop;

/// <summary>Stands in where no real store is: nobody can pay here, so nothing is sold.</summary>
public sealed class LocalStore : IStore
{
    public bool HasCashDesk => false;

    public string GetPriceText(IProductInfo product) => "";

    public Task<PurchaseFailReason> Buy(IProductInfo product) => Task.FromResult(PurchaseFailReason.Cancelled);
}
