using System.Numerics;

namespace Tillory.MainMenu;

/// <summary>Sells what costs real money. It opens with a few things and can show them all. Where nobody can pay it only gives one thing away.</summary>
[WindowContent(WindowContentType.Common)]
public sealed class ShopWindow : BaseWindow
{
    private static readonly Vector2 GiftPanelSize = new(1360, 1000);

    private NoAdsOfferController _offers = null!;
    private Checkout _checkout = null!;
    private bool _hideOnPurchaseSuccess;

    public required Node Panel { get; init; }
    public required SmallShopWindow SmallShopWindow { get; init; }
    public required BigShopWindow BigShopWindow { get; init; }

    /// <summary>In place of all others where nobody can pay.</summary>
    public required ShopBundleView GiftView { get; init; }

    public required Node GiftRoot { get; init; }

    /// <summary>Says that whoever buys something is rid of ads.</summary>
    public required Node NoAdsPanel { get; init; }

    /// <param name="hideOnPurchaseSuccess">It closes after the first purchase.</param>
    public void Init(BaseWindowsHelper windows, GameState state, bool hideOnPurchaseSuccess)
    {
        _offers = state.NoAdsOfferController;
        _checkout = new Checkout(windows, state.ShopController, state.RewardController);
        _hideOnPurchaseSuccess = hideOnPurchaseSuccess;
        BigShopWindow.Node.Active = false;
        ShopBundleInfo? gift = state.ShopController.GiftBundle;
        GiftRoot.Active = gift != null;
        SmallShopWindow.Node.Active = gift == null;
        if (gift == null) ShowProducts(state);
        else ShowGift(gift, state);
        ShowNoAdsOffer();
        Controller.Show();
        if (gift == null) SmallShopWindow.AppearAnim.Play();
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

    private void ShowProducts(GameState state)
    {
        SmallShopWindow.Init(this, state.ShopController, state.SpriteSetupController, state.LocaleController);
        BigShopWindow.Init(this, state.ShopController, state.SpriteSetupController, state.LocaleController);
    }

    private void ShowGift(ShopBundleInfo gift, GameState state)
    {
        Panel.AddRect().Size = GiftPanelSize;
        GiftView.Init(gift, state.ShopController, state.SpriteSetupController, state.LocaleController, Buy);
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
