/*
 * Shows the way to the shop where UpgradesHelper allows it for the level, and keeps the counter
 * and the recommendation mark current. Init connects the button and draws it once; after that,
 * started or finished deliveries and upgraded farms each lead to Refresh, which asks the
 * controllers anew and keeps no count of its own.
 */
namespace Tillory.Behaviour.Gameplay.Windows;

/// <summary>The way to better machines. Tells how many there are to buy, and whether one of them would help in this level.</summary>
public sealed class WindowUpgradesStoreButton : WindowPart
{
    private UpgradesController _upgrades = null!;
    private UpgradesDeliveryController _deliveries = null!;
    private LevelId _levelId = new();

    /// <summary>Hidden as long as there is no shop.</summary>
    public required Node UpgradeStoreButtonRoot { get; init; }

    public required Button UpgradeStoreButton { get; init; }
    public required Node UpgradesCounterRoot { get; init; }
    public required Label UpgradesCounterText { get; init; }
    public required Node UpgradesRecommendedRoot { get; init; }

    public void Init(LevelId levelId, BaseWindowsHelper windows, UpgradesController upgrades, UpgradesDeliveryController deliveries, DefsController defs)
    {
        UpgradeStoreButtonRoot.Active = UpgradesHelper.CanShowUpgradesStore(levelId, upgrades, defs);
        // A hidden button stores nothing and listens to nothing, so Refresh does not run with the
        // controllers unset.
        if (!UpgradeStoreButtonRoot.Active) return;
        _levelId = levelId;
        _upgrades = upgrades;
        _deliveries = deliveries;
        Listen(UpgradeStoreButton, windows.TryShowFarmUpgradesShopWindow);
        Listen(_deliveries.OnDeliveryStarted, _ => Refresh());
        Listen(_deliveries.OnFinishedDeliveries, _ => Refresh());
        Listen<FarmUpgraded>(_ => Refresh());
        Refresh();
    }

    private void Refresh()
    {
        string farmName = _levelId.FarmName;
        int count = _upgrades.GetUpgradableUpgradeNames(farmName).Count(upgrade => _upgrades.CanUpgrade(farmName, upgrade));
        UpgradesCounterRoot.Active = count > 0;
        UpgradesCounterText.Text = $"{count}";
        // Stricter than the counter: a recommended machine that is already on its way does not
        // raise the mark.
        UpgradesRecommendedRoot.Active = _upgrades.GetRecommendedUpgrades(_levelId)
            .Exists(upgrade => _upgrades.CanUpgrade(farmName, upgrade) && !_deliveries.IsDeliveryInProgress(farmName, upgrade));
    }
}
