namespace Tillory.MainMenu;

/// <summary>Offers the game without ads, for as long as there is something to offer.</summary>
public sealed class NoAdsOfferButton : BaseGameComponent<MainMenuStarter>, IUpdate
{
    public required Button Button { get; init; }

    public void Update()
    {
        if (IsInit && TimerUpdater.Instance.ShouldTick) Show();
    }

    protected override void InitInternal(MainMenuStarter starter)
    {
        Button.Clicked += () => starter.WindowsHelper.TryShowNoAdsOfferWindowAsync().Forget(this);
        Show();
    }

    private void Show() => Button.Node.Active = GameState.Instance.NoAdsOfferController.CanShowNoAdsOffer;
}
