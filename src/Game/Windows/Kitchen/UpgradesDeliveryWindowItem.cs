/*
 * Fills one card of the delivery window with a machine's icon, its name and the values that its
 * current level improves. Init compares that level with the one below and hides the row of a value
 * that brings no gain. When the machine flies off, UpgradesDeliveryFlyAnim calls Hide, which
 * leaves the card in place but see-through.
 */
namespace Tillory.Economy;

/// <summary>A machine that has arrived, and what it does better now.</summary>
public sealed class UpgradesDeliveryWindowItem : GameComponent
{
    private const float HideDuration = .1f;

    public required Image UpgradeIcon { get; init; }
    public required LocaleTextDynamic UpgradeNameText { get; init; }
    public required CanvasGroup InfoCanvasGroup { get; init; }
    public required Label FoodPriceText { get; init; }
    public required Node FoodPriceRoot { get; init; }
    public required Label CookingTimeText { get; init; }
    public required Node CookingTimeRoot { get; init; }
    public required Label PlacesText { get; init; }
    public required Node PlacesRoot { get; init; }

    public void Init(string farmName, string upgradeName, Sprite? icon, UpgradesController upgrades)
    {
        Node.Active = true;
        UpgradeIcon.Sprite = icon;
        UpgradeNameText.SetText($"Common.FarmMachineNames.{farmName}.{upgradeName}");
        // Undoes Hide, which leaves both at 0.
        UpgradeIcon.Alpha = InfoCanvasGroup.Alpha = 1;
        int level = upgrades.GetCurUpgradeLevel(farmName, upgradeName);
        UpgradeLevelInfo? now = upgrades.GetUpgradeLevelInfo(farmName, upgradeName, level);
        // Level 0 has none below it, so its values are measured against nothing.
        UpgradeLevelInfo? before = level > 0 ? upgrades.GetUpgradeLevelInfo(farmName, upgradeName, level - 1) : null;
        int price = now?.FoodPrice ?? 0;
        // Without an earlier level, a price below 1 gives way to the machine's default one.
        if (before == null && price < 1) price = upgrades.GetUpgradeInfo(farmName, upgradeName)?.DefaultFoodPrice ?? 0;
        // Less is better here: 4 s after 5 s is shown, 5 s after 5 s is not.
        Show(CookingTimeRoot, CookingTimeText, now != null && (before == null ? !now.Time.IsZero : now.Time < before.Time),
            () => FarmUpgradeValueView.TextOfCookingTime(now!.Time));
        Show(FoodPriceRoot, FoodPriceText, price > (before?.FoodPrice ?? 0), () => FarmUpgradeValueView.TextOfMoney(price));
        Show(PlacesRoot, PlacesText, now?.Places > (before?.Places ?? 0), () => $"{now!.Places}");
    }

    /// <summary>The machine leaves its card.</summary>
    public void Hide()
    {
        UpgradeIcon.Alpha = 0;
        InfoCanvasGroup.FadeTo(0, HideDuration);
    }

    public void Deinit() => Node.Active = false;

    /// <summary>
    /// The text is a delegate so that it is built only for a shown row; the callers' now! relies on
    /// that.
    /// </summary>
    private static void Show(Node root, Label label, bool isShown, Func<string> text)
    {
        root.Active = isShown;
        if (isShown) label.Text = text();
    }
}
