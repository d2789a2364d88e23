namespace Tillory.MainMenu;

/// <summary>Asks whether the player really wants to leave an offer. Closed in any other way, it means no.</summary>
public abstract class OfferWarningWindow : BaseWindow
{
    private TaskCompletionSource<bool> _isSure = null!;

    public required Button YesButton { get; init; }
    public required Button NoButton { get; init; }

    public void Init(TaskCompletionSource<bool> isSure)
    {
        _isSure = isSure;
        Listen(YesButton, () =>
        {
            isSure.TrySetResult(true);
            OnHide();
        });
        Listen(NoButton, OnHide);
        Controller.Show();
    }

    public override void Deinit() => _isSure.TrySetResult(false);
}
