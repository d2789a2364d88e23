namespace Tillory.MainMenu;

/// <summary>A card that sells coins.</summary>
public sealed class ShopSoftPackView : WindowPart
{
    public required ShopSprite SoftPackIcon { get; init; }
    public required Label CurrencyText { get; init; }
    public required Label PriceText { get; init; }
    public required Button BuyButton { get; init; }

    public void Init(ShopSoftPackInfo pack, ShopController shop, SpriteSetupController sprites, Action<IProductInfo> buy)
    {
        SoftPackIcon.InitSoftDependent(sprites.ShopSpriteSetup!, shop.SoftPacks, pack);
        CurrencyText.Text = SoftCurrencyUtils.GetPrettyString(pack.Soft);
        PriceText.Text = shop.GetPriceText(pack);
        Listen(BuyButton, () => buy(pack));
    }
}
