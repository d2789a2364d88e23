namespace Tillory.MainMenu;

/// <summary>One of the things that are sold together, and how much of it.</summary>
public sealed class ShopItemView : GameComponent
{
    public required Image Icon { get; init; }
    public required Label AmountText { get; init; }

    /// <summary>All of a reward but coins and buildings, boosters first.</summary>
    /// <param name="isTight">Writes "x5" for "x 5".</param>
    public static List<(Sprite? Icon, string Amount)> GetItems(
        RewardInfo reward, SpriteSetupController sprites, LocaleController locale, bool isTight = false) =>
        [.. Gift.AllOf(reward, sprites).Where(static gift => gift.Type != RewardSlotType.Soft).OrderBy(static gift => gift.Type != RewardSlotType.Booster)
            .Select(gift => (gift.Icon, gift.Time.IsZero
                ? $"x{(isTight ? "" : " ")}{gift.Amount}"
                : TimeDeltaStrHelper.GetUnlimitedTimeText(gift.Time, locale, isTight)))];

    /// <summary>Views that are left over vanish.</summary>
    public static void ShowAll(IReadOnlyList<ShopItemView> views, IReadOnlyList<(Sprite? Icon, string Amount)> items)
    {
        for (int i = 0; i < views.Count; i++)
        {
            views[i].Node.Active = i < items.Count;
            if (i < items.Count) (views[i].Icon.Sprite, views[i].AmountText.Text) = items[i];
        }
    }
}
