namespace Tillory.MainMenu;

/// <summary>Thanks for a purchase.</summary>
[WindowContent(WindowContentType.Common)]
public sealed class SuccessfulPurchaseWindow : BaseWindow
{
    public required ShopSprite PurchaseIcon { get; init; }

    /// <summary>Shown in place of the product's picture when it was the game without ads.</summary>
    public required Node NoAdsOfferRoot { get; init; }

    public required Label NoAdsOfferSoftText { get; init; }
    public required Button Button { get; init; }

    public void Init(IProductInfo product, ShopController shop, SpriteSetupController sprites)
    {
        var offer = product as ShopNoAdsOfferInfo;
        PurchaseIcon.Node.Active = offer == null;
        NoAdsOfferRoot.Active = offer != null;
        PurchaseIcon.InitPurchaseInfo(sprites.ShopSpriteSetup!, shop, product);
        NoAdsOfferSoftText.Text = $"{offer?.RewardInfo.Soft}";
        Listen(Button, OnHide);
        Controller.Show();
    }
}
