using System.Numerics;

namespace Tillory.MainMenu;

/// <summary>The second face of the shop: everything there is, the dearest first.</summary>
public sealed class BigShopWindow : GameComponent
{
    private readonly List<Node> _cards = [];

    public required ScrollView ScrollRect { get; init; }
    public required ShopAppearAnim AppearAnim { get; init; }

    /// <summary>Stands before the bundles.</summary>
    public required ShopNoAdsOfferView NoAdsOfferView { get; init; }

    public required Node Bundles { get; init; }
    public required Node SoftPacks { get; init; }

    /// <summary>Makes the card of each bundle.</summary>
    public required Template BundleView { get; init; }

    public required Template SoftPackView { get; init; }

    public void Init(ShopWindow owner, ShopController shop, SpriteSetupController sprites, LocaleController locale)
    {
        if (shop.NoAdsOfferInfo is { } offer) NoAdsOfferView.Init(offer, shop, owner.Buy);
        foreach (ShopBundleInfo bundle in shop.Bundles.OrderByDescending(static bundle => bundle.Price))
            Add<ShopBundleView>(BundleView, Bundles).Init(bundle, shop, sprites, locale, owner.Buy);
        foreach (ShopSoftPackInfo pack in shop.SoftPacks.OrderByDescending(static pack => pack.Price))
            Add<ShopSoftPackView>(SoftPackView, SoftPacks).Init(pack, shop, sprites, owner.Buy);
        ScrollRect.StopMovement();
        ScrollRect.HorizontalPosition = 0;
        AlignSoftPacks(Vector2.Zero);
    }

    public void ShowNoAdsOffer(bool isShown) => NoAdsOfferView.Node.Active = isShown;

    public void Deinit()
    {
        foreach (Node card in _cards) card.Destroy();
        _cards.Clear();
    }

    protected override void OnCreated() => ScrollRect.Moved += AlignSoftPacks;

    /// <summary>The row of coins is shorter than the one above. It moves more slowly, so that both end together.</summary>
    private void AlignSoftPacks(Vector2 position)
    {
        UiRect packs = SoftPacks.AddRect();
        packs.AnchoredPosition = packs.AnchoredPosition with { X = position.X * (Bundles.AddRect().Width - packs.Width) };
    }

    private T Add<T>(Template template, Node row) where T : Component
    {
        Node card = template.Create(row);
        _cards.Add(card);
        return card.Get<T>()!;
    }
}
