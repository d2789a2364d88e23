/*
 * Fills one bundle's part of the window from its reward, discount and price, and passes a tap on
 * the buy button to the callback it was given. Whether the bundle is on offer is not decided here:
 * StarterPackWindow switches the whole view on or off and does the buying.
 */
namespace Tillory.MainMenu;

/// <summary>One of the bundles of a starter pack.</summary>
public sealed class StarterPackBundleView : WindowPart
{
    public required Node SoftRoot { get; init; }
    public required Label SoftText { get; init; }
    public required List<ShopItemView> ItemViews { get; init; }
    public required Node LabelRoot { get; init; }
    public required LocaleTextDynamic LabelText { get; init; }
    public required Button BuyBundleButton { get; init; }
    public required Label PriceText { get; init; }

    public void Init(
        StarterPackInfo pack, StarterPackBundleInfo bundle, ShopController shop, SpriteSetupController sprites, LocaleController locale,
        Action<StarterPackBundleInfo> buy)
    {
        SoftRoot.Active = bundle.RewardInfo.Soft > 0;
        SoftText.Text = SoftCurrencyUtils.GetPrettyString(bundle.RewardInfo.Soft);
        List<(Sprite? Icon, string Amount)> items = ShopItemView.GetItems(bundle.RewardInfo, sprites, locale, isTight: true);
        // The error names the first view that is missing: with 3 views and 4 items it says '4'.
        if (items.Count > ItemViews.Count) Log.TraceErrorFormat(FarmLogTag.Behaviour, this, "Not enough ItemView '{0}'", ItemViews.Count + 1);
        ShopItemView.ShowAll(ItemViews, items);
        // Without a discount the label is hidden and no text is looked up for it.
        LabelRoot.Active = bundle.Discount > 0;
        if (LabelRoot.Active) LabelText.SetTextFormat($"StarterPack.{pack.Name}.{bundle.DiscountType}", bundle.Discount);
        PriceText.Text = shop.GetPriceText(bundle);
        Listen(BuyBundleButton, () => buy(bundle));
    }
}
