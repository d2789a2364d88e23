namespace Tillory.MainMenu;

/// <summary>A card that sells several things together.</summary>
public sealed class ShopBundleView : WindowPart, IUpdate
{
    private const string Texts = "MainMenu.ShopWindow.Bundles.";

    private ShopController? _shop;
    private ShopBundleInfo _bundle = null!;

    public required ShopSprite BundleIcon { get; init; }
    public required ShopSprite HeaderIcon { get; init; }
    public required Label BundleNameText { get; init; }
    public required Node CurrencyRoot { get; init; }
    public required Label CurrencyText { get; init; }
    public required Label PriceText { get; init; }
    public required Node LabelRoot { get; init; }
    public required Label LabelText { get; init; }
    public required Button BuyButton { get; init; }
    public required Image BuyImage { get; init; }
    public required Sprite OpenSprite { get; init; }

    /// <summary>For a gift that has been taken today. The button still tells when the next one comes.</summary>
    public required Sprite WaitingSprite { get; init; }

    /// <summary>For bundles of a few things.</summary>
    public required List<ShopItemView> LargeItems { get; init; }

    /// <summary>For bundles of more than that.</summary>
    public required List<ShopItemView> SmallItems { get; init; }

    public void Init(ShopBundleInfo bundle, ShopController shop, SpriteSetupController sprites, LocaleController locale, Action<IProductInfo> buy)
    {
        _shop = shop;
        _bundle = bundle;
        ShopSpriteSetup pictures = sprites.ShopSpriteSetup!;
        BundleIcon.InitBundleDependent(pictures, shop.Bundles, bundle);
        HeaderIcon.InitHeaderDependent(pictures, shop.Bundles, bundle);
        BundleNameText.Text = locale.Trans(Texts + bundle.ProductId);
        CurrencyRoot.Active = bundle.RewardInfo.Soft > 0;
        CurrencyText.Text = SoftCurrencyUtils.GetPrettyString(bundle.RewardInfo.Soft);
        ShowPrice(shop);
        Listen(shop.OnPurchaseFinished, _ => ShowPrice(shop));
        string label = $"{Texts}Labels.{bundle.Label}";
        LabelRoot.Active = bundle.Label.Length > 0 && locale.CanTrans(label);
        if (LabelRoot.Active) LabelText.Text = locale.Trans(label);
        ShowItems(ShopItemView.GetItems(ShopController.ConvertProductInfoToRewardInfo(bundle)!, sprites, locale));
        Listen(BuyButton, () => buy(bundle));
    }

    /// <summary>The next gift comes nearer, or has come.</summary>
    public void Update()
    {
        if (_shop != null && TimerUpdater.Instance.ShouldTick) ShowPrice(_shop);
    }

    private void ShowPrice(ShopController shop)
    {
        PriceText.Text = shop.GetPriceText(_bundle);
        BuyImage.Sprite = shop.GetWaitForGift(_bundle) == null ? OpenSprite : WaitingSprite;
    }

    private void ShowItems(List<(Sprite? Icon, string Amount)> items)
    {
        if (items.Count > SmallItems.Count)
            Log.TraceErrorFormat(FarmLogTag.Behaviour, "Not enough ShopBundleInfosViews, have '{0}', need '{1}'", SmallItems.Count, items.Count);
        bool areFew = items.Count <= LargeItems.Count;
        ShopItemView.ShowAll(LargeItems, areFew ? items : []);
        ShopItemView.ShowAll(SmallItems, areFew ? [] : items);
    }
}
