namespace Tillory.MainMenu;

/// <summary>One of the things that are sold together, and how much of it.</summary>
public sealed class ShopItemView : GameComponent
{
    public required Image Icon { get; init; }
    public required Label AmountText { get; init; }

    /// <summary>All of a reward that has a picture and an amount: everything but coins and buildings.</summary>
    /// <param name="isTight">Writes "x5" for "x 5".</param>
    public static List<(Sprite? Icon, string Amount)> GetItems(RewardInfo reward, SpriteSetupController sprites, LocaleController locale, bool isTight = false)
    {
        SharedSpriteSetup pictures = sprites.SharedSpriteSetup!;
        List<(Sprite?, string)> items = [];
        foreach (RewardBoosterInfo booster in reward.Boosters.Where(static booster => booster.Amount != 0))
            items.Add((pictures.GetBoosterIconSprite(booster.BoosterType), AmountOf(booster.Amount)));
        foreach (RewardUnlimitedBoosterInfo booster in reward.UnlimitedBoosters.Where(static booster => !booster.Time.IsZero))
            items.Add((pictures.GetBoosterIconSprite(booster.BoosterType), TimeDeltaStrHelper.GetUnlimitedTimeText(booster.Time, locale, isTight)));
        foreach (RewardCollectibleInfo material in reward.Collectibles)
            items.Add((sprites.MetaCollectiblesSpriteSetup?.GetCollectibleSprite(material.CollectibleType), AmountOf(material.Amount)));
        if (!reward.UnlimitedLives.IsZero)
            items.Add((pictures.GetSharedSprite(SharedSpriteType.UnlimitedLives),
                TimeDeltaStrHelper.GetUnlimitedTimeText(reward.UnlimitedLives, locale, isTight)));
        return items;

        string AmountOf(int amount) => isTight ? $"x{amount}" : $"x {amount}";
    }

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
