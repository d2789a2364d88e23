namespace Tillory.Shop;

/// <summary>Asks whether the player really wants it.</summary>
public sealed class LocalStorePage : GameComponent
{
    private readonly TaskCompletionSource<PurchaseFailReason> _answer = new();

    public required Button BuyButton { get; init; }
    public required Button CloseButton { get; init; }

    public Task<PurchaseFailReason> Answer => _answer.Task;

    protected override void OnStarted()
    {
        BuyButton.Clicked += () => _answer.TrySetResult(PurchaseFailReason.None);
        CloseButton.Clicked += () => Cancel();
        // Before the windows: the one below must stay.
        BackButtonListener.Instance.SubscribeWithOrder(Cancel, BackButtonListener.BackButtonWatcherTypeOrder.TutorialManager);
    }

    protected override void OnDestroyed()
    {
        BackButtonListener.Instance.Unsubscribe(Cancel);
        Cancel();
    }

    private bool Cancel()
    {
        _answer.TrySetResult(PurchaseFailReason.Cancelled);
        return true;
    }
}
