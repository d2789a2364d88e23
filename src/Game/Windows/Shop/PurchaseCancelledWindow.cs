namespace Tillory.MainMenu;

/// <summary>Tells that nothing was bought.</summary>
[WindowContent(WindowContentType.Common)]
public sealed class PurchaseCancelledWindow : BaseWindow
{
    public required ShopSprite PurchaseIcon { get; init; }
    public required Button Button { get; init; }

    public void Init(IProductInfo product, GameState state)
    {
        PurchaseIcon.InitPurchaseInfo(state.SpriteSetupController.ShopSpriteSetup!, state.ShopController, product);
        Listen(Button, OnHide);
        Controller.Show();
    }
}
