/*
 * Turns a click on the buy button into the answer None, meaning no failure, and names Cancelled as
 * the answer for closing.
 */
namespace Tillory.Shop;

/// <summary>Asks whether the player really wants it.</summary>
public sealed class LocalStorePage : AnswerPage<PurchaseFailReason>
{
    public required Button BuyButton { get; init; }

    protected override PurchaseFailReason Closed => PurchaseFailReason.Cancelled;

    protected override void OnStarted()
    {
        base.OnStarted();
        BuyButton.Clicked += () => Answer(PurchaseFailReason.None);
    }
}
