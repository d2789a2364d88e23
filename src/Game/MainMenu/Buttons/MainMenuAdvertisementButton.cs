namespace Tillory.MainMenu;

/// <summary>Leads to the films with presents. Grey while there is none to watch, away when all of today's are watched.</summary>
public sealed class MainMenuAdvertisementButton : BaseGameComponent<MainMenuStarter>, IUpdate
{
    public required Button Button { get; init; }
    public required Image IconImage { get; init; }
    public required Sprite IconActiveSprite { get; init; }
    public required Sprite IconDisabledSprite { get; init; }

    private static AdvertisementController Ads => GameState.Instance.AdvertisementController;

    public void Update()
    {
        if (IsInit && TimerUpdater.Instance.ShouldTick) Show();
    }

    protected override void InitInternal(MainMenuStarter starter)
    {
        Listen(Button, () =>
        {
            if (Ads.CanShowMetaAd) starter.WindowsHelper.TryShowMainMenuAdWindow();
            else starter.WindowsHelper.TryShowConnectionErrorWindow();
        });
        Show();
    }

    private void Show()
    {
        Button.Node.Active = Ads is { IsMetaAdUnlocked: true, WatchedMaxMetaAdSetsToday: false };
        IconImage.Sprite = Ads.CanShowMetaAd ? IconActiveSprite : IconDisabledSprite;
    }
}
