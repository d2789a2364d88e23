namespace Tillory.MainMenu;

/// <summary>Sells what costs real money. It opens with a few things and can show them all.</summary>
[WindowContent(WindowContentType.Common)]
public sealed class ShopWindow : BaseWindow
{
    private NoAdsOfferController _offers = null!;
    private Checkout _checkout = null!;
    private bool _hideOnPurchaseSuccess;

    public required SmallShopWindow SmallShopWindow { get; init; }
    public required BigShopWindow BigShopWindow { get; init; }

    /// <summary>Says that whoever buys something is rid of ads.</summary>
    public required Node NoAdsPanel { get; init; }

    /// <param name="hideOnPurchaseSuccess">It closes after the first purchase.</param>
    public void Init(BaseWindowsHelper windows, GameState state, bool hideOnPurchaseSuccess)
    {
        _offers = state.NoAdsOfferController;
        _checkout = new Checkout(windows, state.ShopController, state.RewardController);
        _hideOnPurchaseSuccess = hideOnPurchaseSuccess;
        SmallShopWindow.Init(this, state.ShopController, state.SpriteSetupController, state.LocaleController);
        BigShopWindow.Init(this, state.ShopController, state.SpriteSetupController, state.LocaleController);
        SmallShopWindow.Node.Active = true;
        BigShopWindow.Node.Active = false;
        ShowNoAdsOffer();
        Controller.Show();
        SmallShopWindow.AppearAnim.Play();
    }

    public override void Deinit() => BigShopWindow.Deinit();

    public override void OnHide()
    {
        if (!_checkout.IsBusy) base.OnHide();
    }

    public void OpenBigWindow()
    {
        SmallShopWindow.Node.Active = false;
        BigShopWindow.Node.Active = true;
        BigShopWindow.AppearAnim.Play();
    }

    public void Buy(IProductInfo product)
    {
        string face = BigShopWindow.Node.Active ? "BigShop" : "SmallShop";
        EventManager.Fire<IAnalyticsEvent>(new ShopBundleBuyButtonClicked($"{product.Type}", face, product.ProductId));
        BuyAsync(product).Forget(this);
    }

    private async Task BuyAsync(IProductInfo product)
    {
        if (!await _checkout.Buy(product)) return;
        ShowNoAdsOffer();
        if (_hideOnPurchaseSuccess) OnHide();
    }

    /// <summary>Or not, for whoever has bought something.</summary>
    private void ShowNoAdsOffer()
    {
        bool isShown = _offers.CanShowNoAdsOffer;
        NoAdsPanel.Active = isShown;
        SmallShopWindow.ShowNoAdsOffer(isShown);
        BigShopWindow.ShowNoAdsOffer(isShown);
    }
}
