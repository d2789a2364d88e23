namespace Tillory.Shop;

/// <summary>Asks whether the tester really wants it.</summary>
public sealed class FreeStorePage : AnswerPage<PurchaseFailReason>
{
    public required Button BuyButton { get; init; }

    protected override PurchaseFailReason Closed => PurchaseFailReason.Cancelled;

    protected override void OnStarted()
    {
        base.OnStarted();
        BuyButton.Clicked += () => Answer(PurchaseFailReason.None);
    }
}
