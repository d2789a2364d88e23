namespace Tillory.MainMenu;

/// <summary>Leads to the pack for new players, as long as it can be had.</summary>
public sealed class MainMenuEventStarterPackButton : MainMenuEventButton
{
    private static StarterPackController Packs => State.StarterPackController;

    protected override DateTime? FindEnd() => Packs.HasActiveStarterPack && State.ShopController.Store.HasCashDesk ? Packs.ActiveStarterPackEndTime : null;

    protected override void Open()
    {
        if (Packs.ActiveStarterPackName is not { } name || Packs.GetStarterPackInfo(name) is not { } pack) return;
        Windows.TryShowStarterPackWindowAsync(pack).Forget(this);
        GameAnalytics.Instance.Amplitude.LogEvent("starter_pack_chest_click", new Dictionary<string, object?> { ["name"] = name, ["placement"] = "Meta" });
    }
}
