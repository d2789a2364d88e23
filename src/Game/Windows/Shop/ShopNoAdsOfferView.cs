namespace Tillory.MainMenu;

/// <summary>A card that sells the game without ads.</summary>
public sealed class ShopNoAdsOfferView : WindowPart
{
    public required Node DiscountRoot { get; init; }
    public required LocaleTextDynamic DiscountText { get; init; }
    public required Label SoftText { get; init; }
    public required Label PriceText { get; init; }
    public required Button BuyButton { get; init; }

    public void Init(ShopNoAdsOfferInfo offer, ShopController shop, Action<IProductInfo> buy)
    {
        DiscountRoot.Active = offer.Discount > 0;
        DiscountText.SetTextFormat("MainMenu.SaleWindow.Discount.LesserPrice", offer.Discount);
        SoftText.Text = $"{offer.RewardInfo.Soft}";
        PriceText.Text = shop.GetPriceText(offer);
        Listen(BuyButton, () => buy(offer));
    }
}
