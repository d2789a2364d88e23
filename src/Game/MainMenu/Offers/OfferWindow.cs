namespace Tillory.MainMenu;

/// <summary>An offer for a limited time. Whoever closes it when that time is over will not see it again, and is asked first.</summary>
public abstract class OfferWindow : BaseWindow
{
    protected Checkout Checkout { get; set; } = null!;

    /// <summary>The offer's time is over, and there is something left to buy.</summary>
    protected abstract bool NeedsWarning { get; }

    public override void OnHide()
    {
        if (Checkout.IsBusy) return;
        if (NeedsWarning) HideIfSure().Forget(this);
        else base.OnHide();
    }

    protected abstract Task<bool> AskWhetherToLeave();

    private async Task HideIfSure()
    {
        if (await AskWhetherToLeave()) base.OnHide();
    }
}
