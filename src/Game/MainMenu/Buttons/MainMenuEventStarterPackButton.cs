namespace Tillory.MainMenu;

/// <summary>Leads to the pack for new players, as long as it can be had.</summary>
public sealed class MainMenuEventStarterPackButton : MainMenuEventButton
{
    private static StarterPackController Packs => GameState.Instance.StarterPackController;

    protected override DateTime? FindEnd() =>
        Packs.HasActiveStarterPack && GameState.Instance.ShopController.Store.HasCashDesk ? Packs.ActiveStarterPackEndTime : null;

    protected override void Open()
    {
        if (Packs.ActiveStarterPackName is not { } name || Packs.GetStarterPackInfo(name) is not { } pack) return;
        Windows.TryShowStarterPackWindowAsync(pack).Forget(this);
        EventManager.Fire<IAnalyticsEvent>(new StarterPackMainMenuButtonClicked(name, "Meta"));
    }
}
