namespace Tillory.Events;

/// <summary>The player has paid, or has not.</summary>
public readonly record struct PurchaseFinished(IProductInfo ProductInfo, PurchaseFailReason FailReason)
{
    public bool Success => FailReason == PurchaseFailReason.None;
}
