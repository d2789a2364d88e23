namespace Tillory.Shop;

/// <summary>Somebody who takes money for our products.</summary>
public interface IStore
{
    /// <summary>Players can pay here. Without that, nothing that costs money is shown.</summary>
    bool HasCashDesk => true;

    /// <summary>What the player pays, in the player's own currency. Empty as long as the store has not told.</summary>
    string GetPriceText(IProductInfo product);

    /// <summary>Lets the player pay, or decide against it.</summary>
    Task<PurchaseFailReason> Buy(IProductInfo product);
}
