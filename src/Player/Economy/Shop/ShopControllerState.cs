namespace Tillory.Core.Controller.State;

/// <summary>All that the player ever paid for.</summary>
public sealed class ShopControllerState : XmlNodeSerializable<ShopControllerState>
{
    [Saved("payment", In = "payments")] private List<PaymentInfo> Stored { get; set; } = [];

    /// <summary>When the player last took the basket that is on the house.</summary>
    [Saved("last_gift", SkipDefault = true)] public DateTime LastGift { get; set; }

    public IReadOnlyList<PaymentInfo> Payments => Stored;

    public bool IsPayer => Stored.Count > 0;

    public void AddPayments(IEnumerable<PaymentInfo> payments) => Stored.AddRange(payments);
}
