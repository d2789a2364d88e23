namespace Tillory.Shop;

/// <summary>Says that there is no way to pay.</summary>
public sealed class LocalStorePage : AnswerPage<PurchaseFailReason>
{
    protected override PurchaseFailReason Closed => PurchaseFailReason.Cancelled;
}
