namespace Tillory.Shop;

public enum PurchaseFailReason
{
    /// <summary>The product is paid for.</summary>
    None = 0,

    Cancelled = 1,
    StoreFailed = 2,

    /// <summary>Somebody else has to agree first, a parent for example.</summary>
    PurchaseDeferred = 7,
}
