namespace Tillory.MainMenu;

/// <summary>The first face of the shop: a choice for this player. Whoever has paid before sees what costs a little more.</summary>
public sealed class SmallShopWindow : WindowPart
{
    public required ShopNoAdsOfferView NoAdsOfferView { get; init; }

    /// <summary>Two. The second makes room for <see cref="NoAdsOfferView"/>.</summary>
    public required List<ShopBundleView> BundleViews { get; init; }

    /// <summary>Three, the dearest first.</summary>
    public required List<ShopSoftPackView> SoftPackViews { get; init; }

    public required Button OpenBigWindowButton { get; init; }
    public required ShopAppearAnim AppearAnim { get; init; }

    public void Init(ShopWindow owner, ShopController shop, SpriteSetupController sprites, LocaleController locale)
    {
        int[] bundles = [shop.CommonInfo.InitShowBundleIndex0, shop.CommonInfo.InitShowBundleIndex1];
        int[] packs = [shop.CommonInfo.InitShowPackIndex2, shop.CommonInfo.InitShowPackIndex1, shop.CommonInfo.InitShowPackIndex0];
        if (shop.TryGetMostExpensiveBoughtItemPrice(out float price))
        {
            int bundle = FindDearer(shop.Bundles, bundles[0], bundles.Length, price), pack = FindDearer(shop.SoftPacks, packs[^1], packs.Length, price);
            bundles = [bundle + 1, bundle];
            packs = [pack + 2, pack + 1, pack];
        }
        for (int i = 0; i < BundleViews.Count; i++) BundleViews[i].Init(shop.Bundles[bundles[i]], shop, sprites, locale, owner.Buy);
        for (int i = 0; i < SoftPackViews.Count; i++) SoftPackViews[i].Init(shop.SoftPacks[packs[i]], shop, sprites, owner.Buy);
        if (shop.NoAdsOfferInfo is { } offer) NoAdsOfferView.Init(offer, shop, owner.Buy);
        Listen(OpenBigWindowButton, owner.OpenBigWindow);
    }

    public void ShowNoAdsOffer(bool isShown)
    {
        NoAdsOfferView.Node.Active = isShown;
        BundleViews[1].Node.Active = !isShown;
    }

    /// <summary>The first product that costs more than the player has ever paid, but not so far up that too few are left to be shown.</summary>
    private static int FindDearer(IReadOnlyList<IProductInfo> products, int start, int shown, float price)
    {
        int index = start;
        while (index < products.Count - shown && products[index].Price <= price) index++;
        return index;
    }
}
