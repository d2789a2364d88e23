namespace Tillory.MainMenu;

/// <summary>Offers the game without ads.</summary>
[WindowContent(WindowContentType.NoAdsOffer)]
public sealed class NoAdsOfferWindow : BaseWindow
{
    private Checkout _checkout = null!;

    public required Label SoftText { get; init; }
    public required Label PriceText { get; init; }
    public required Button BuyButton { get; init; }

    public void Init(ShopNoAdsOfferInfo offer, BaseWindowsHelper windows, ShopController shop, RewardController rewards)
    {
        _checkout = new Checkout(windows, shop, rewards);
        SoftText.Text = $"{offer.RewardInfo.Soft}";
        PriceText.Text = shop.GetPriceText(offer);
        Listen(BuyButton, () => Buy(offer).Forget(this));
        Controller.Show();
    }

    public override void OnHide()
    {
        if (!_checkout.IsBusy) base.OnHide();
    }

    private async Task Buy(ShopNoAdsOfferInfo offer)
    {
        if (await _checkout.Buy(offer)) OnHide();
    }
}
