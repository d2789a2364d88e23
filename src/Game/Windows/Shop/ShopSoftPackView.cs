namespace Tillory.MainMenu;

/// <summary>A card that sells coins.</summary>
public sealed class ShopSoftPackView : WindowPart
{
    public required ShopSprite SoftPackIcon { get; init; }
    public required Label CurrencyText { get; init; }
    public required Label PriceText { get; init; }
    public required Button BuyButton { get; init; }

    public void Init(ShopSoftPackInfo pack, GameState state, Action<IProductInfo> buy)
    {
        SoftPackIcon.InitSoftDependent(state.SpriteSetupController.ShopSpriteSetup!, state.ShopController.SoftPacks, pack);
        CurrencyText.Text = SoftCurrencyUtils.GetPrettyString(pack.Soft);
        PriceText.Text = state.ShopController.GetPriceText(pack);
        Listen(BuyButton, () => buy(pack));
    }
}
