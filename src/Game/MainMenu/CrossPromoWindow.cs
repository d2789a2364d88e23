namespace Tillory.MainMenu;

/// <summary>Shows another game of ours. Its pictures come with the promotion.</summary>
[WindowContent(WindowContentType.CrossPromo)]
public sealed class CrossPromoWindow : BaseWindow
{
    private const string Texts = "MainMenu.CrossPromoWindow.";

    public required Image TitleBackgroundImage { get; init; }
    public required Image CloseButtonImage { get; init; }
    public required Image PromoImage { get; init; }
    public required LocaleTextDynamic PromoText { get; init; }
    [NotNullOrEmptyCollection] public required List<CustomPromoResourcesContainer> CustomPromoResources { get; init; }
    public required Button StartPromoButton { get; init; }

    public void Init(CrossPromoController promotion)
    {
        if (promotion.GetCurrentPromoResources() is { } pictures)
        {
            TitleBackgroundImage.Sprite = pictures.GetValueOrDefault("title");
            CloseButtonImage.Sprite = pictures.GetValueOrDefault("close");
            PromoImage.Sprite = pictures.GetValueOrDefault("window");
        }
        if (promotion.GetCurrentPromoReward() is { } reward) PromoText.SetTextFormat(Texts + "Desc", reward.Soft);
        else PromoText.SetText(Texts + "DescFallback");
        PromoText.Get<Label>()!.Color = CustomPromoResourcesContainer.Find(CustomPromoResources, promotion.CurrentPromo);
        Listen(StartPromoButton, () =>
        {
            EventManager.Fire<IAnalyticsEvent>(new CrossPromoClicked(promotion.CurrentPromo.PromoProject));
            promotion.ApplyPromo();
            OnHide();
        });
        Controller.Show();
    }
}
