namespace Tillory.MainMenu;

/// <summary>Tells that nothing was bought.</summary>
[WindowContent(WindowContentType.Common)]
public sealed class PurchaseCancelledWindow : BaseWindow
{
    public required ShopSprite PurchaseIcon { get; init; }
    public required Button Button { get; init; }

    public void Init(IProductInfo product, ShopController shop, SpriteSetupController sprites)
    {
        PurchaseIcon.InitPurchaseInfo(sprites.ShopSpriteSetup!, shop, product);
        Listen(Button, OnHide);
        Controller.Show();
    }
}
