/*
 * Keeps a shop button and its two marks up to date while a window is open. Init decides whether
 * the button is shown at all, and only then subscribes to deliveries and farm upgrades. Each of
 * these events leads to Refresh, which works everything out anew, so the handlers need nothing
 * from their arguments. Deinit ends the subscriptions.
 */
namespace Tillory.Behaviour.Gameplay.Windows;

/// <summary>The way to better machines. Tells how many there are to buy, and whether one of them would help in this level.</summary>
public sealed class WindowUpgradesStoreButton : GameComponent
{
    private UpgradesController _upgrades = null!;
    /// <summary>
    /// Null until Init has found the shop open, and again after Deinit, which therefore skips the
    /// deliveries when nothing was subscribed.
    /// </summary>
    private UpgradesDeliveryController? _deliveries;
    private LevelId _levelId = new();

    /// <summary>Hidden as long as there is no shop.</summary>
    public required Node UpgradeStoreButtonRoot { get; init; }

    public required Button UpgradeStoreButton { get; init; }
    public required Node UpgradesCounterRoot { get; init; }
    public required Label UpgradesCounterText { get; init; }
    public required Node UpgradesRecommendedRoot { get; init; }

    public void Init(LevelId levelId, BaseWindowsHelper windows, GameState state)
    {
        UpgradeStoreButtonRoot.Active = UpgradesHelper.CanShowUpgradesStore(levelId, state.UpgradesController, state.DefsController);
        if (!UpgradeStoreButtonRoot.Active) return;
        _levelId = levelId;
        _upgrades = state.UpgradesController;
        _deliveries = state.UpgradesDeliveryController;
        UpgradeStoreButton.Clicked += windows.TryShowFarmUpgradesShopWindow;
        _deliveries.OnDeliveryStarted.Subscribe(this, OnDeliveryStarted);
        _deliveries.OnFinishedDeliveries.Subscribe(this, OnFinishedDeliveries);
        EventManager.Subscribe<FarmUpgraded>(this, OnFarmUpgraded);
        // The events tell only of changes, so the first state is set here, after the fields that
        // Refresh reads.
        Refresh();
    }

    public void Deinit()
    {
        UpgradeStoreButton.RemoveAllListeners();
        EventManager.Unsubscribe<FarmUpgraded>(OnFarmUpgraded);
        _deliveries?.OnDeliveryStarted.Unsubscribe(OnDeliveryStarted);
        _deliveries?.OnFinishedDeliveries.Unsubscribe(OnFinishedDeliveries);
        _deliveries = null;
    }

    private void OnDeliveryStarted(UpgradeDeliveryStarted delivery) => Refresh();

    private void OnFinishedDeliveries(IReadOnlyList<string> upgradeNames) => Refresh();

    private void OnFarmUpgraded(FarmUpgraded upgraded) => Refresh();

    private void Refresh()
    {
        string farmName = _levelId.FarmName;
        int count = _upgrades.GetUpgradableUpgradeNames(farmName).Count(upgrade => _upgrades.CanUpgrade(farmName, upgrade));
        UpgradesCounterRoot.Active = count > 0;
        UpgradesCounterText.Text = $"{count}";
        // A recommended upgrade counts only if it can be bought and is not on its way already.
        // That is why a started delivery also calls for a Refresh.
        UpgradesRecommendedRoot.Active = _upgrades.GetRecommendedUpgrades(_levelId)
            .Exists(upgrade => _upgrades.CanUpgrade(farmName, upgrade) && !_deliveries!.IsDeliveryInProgress(farmName, upgrade));
    }
}
