namespace Tillory.MainMenu;

/// <summary>Things that are cheaper, or more, for a while. Each sale has a look of its own, and is paid for with coins or with money.</summary>
[WindowContent(WindowContentType.Sale)]
public sealed class SaleWindow : OfferWindow, IUpdate
{
    private const string PendingId = "sale", Texts = "MainMenu.SaleWindow.Discount.";

    private MainMenuWindowsHelper _windows = null!;

    /// <summary>Null while the window is closed.</summary>
    private GameState? _state;

    private SaleInfo _sale = null!;
    private RewardInfo _reward = null!;
    private bool _isTimeOver;

    public required LocaleTextDynamic TitleText { get; init; }
    public required Label TimerText { get; init; }

    /// <summary>Gives way to a thing for the town.</summary>
    public required Image SaleIconImage { get; init; }

    public required Sprite CoinsSprite { get; init; }

    /// <summary>For a sale without coins.</summary>
    public required Sprite GoodsSprite { get; init; }

    public required Node MetaObjectIconRoot { get; init; }
    public required Image MetaObjectIconImage { get; init; }
    public required Label MetaObjectAmountText { get; init; }
    public required Image BackgroundImage { get; init; }
    public required Image HeaderBackgroundImage { get; init; }
    public required Image LeftDecorImage { get; init; }
    public required Image RightDecorImage { get; init; }
    public required Image OptionalTopRightDecorImage { get; init; }
    public required Node TagRoot { get; init; }
    public required LocaleTextDynamic TagText { get; init; }
    public required Node SoftRoot { get; init; }
    public required Label SoftAmountText { get; init; }
    public required List<ShopItemView> SaleItems { get; init; }
    public required Button BuyButton { get; init; }
    public required Node SoftIconRoot { get; init; }
    public required Label PriceText { get; init; }

    protected override bool NeedsWarning => _isTimeOver;

    private SalesController Sales => _state!.SalesController;

    public void Init(SaleInfo sale, MainMenuWindowsHelper windows, GameState state)
    {
        _sale = sale;
        _windows = windows;
        _state = state;
        Checkout = new Checkout(windows, state.ShopController, state.RewardController);
        bool isFinished = _isTimeOver = Sales.IsSaleFinished(sale.Name);
        _reward = (isFinished ? Sales.GetFinishedSaleReward(sale.Name) : Sales.GetActiveSaleReward(sale.Name)) ?? new RewardInfo();
        if (isFinished) Sales.SetFinishedSaleShown(sale.Name);
        else Sales.SetActiveSaleLastShown(sale.Name);
        Listen(Sales.OnSaleFinished, OnSaleFinished);
        ShowLook(Sales.GetSaleResources(sale.Name)?.Resources);
        ShowReward();
        ShowPrice(state.ShopController);
        ShowTime();
        Listen(BuyButton, Buy);
        Controller.Show();
    }

    public override void Deinit() => _state = null;

    public void Update()
    {
        if (_state != null && TimerUpdater.Instance.ShouldTick) ShowTime();
    }

    protected override Task<bool> AskWhetherToLeave() => _windows.AskWhetherToLeaveOffer<SaleWarningWindow>();

    private void ShowLook(IReadOnlyDictionary<string, Sprite>? pictures)
    {
        Show(BackgroundImage, SaleCdnResourceNames.WindowBackground);
        Show(HeaderBackgroundImage, SaleCdnResourceNames.WindowHeaderBackground);
        Show(LeftDecorImage, SaleCdnResourceNames.WindowBottomLeftDecor);
        Show(RightDecorImage, SaleCdnResourceNames.WindowBottomRightDecor);
        OptionalTopRightDecorImage.Sprite = null;
        Show(OptionalTopRightDecorImage, SaleCdnResourceNames.WindowTopRightDecor);

        void Show(Image image, string name)
        {
            if (pictures?.GetValueOrDefault(name) is not { } picture) return;
            image.Sprite = picture;
            image.SetNativeSize();
        }
    }

    private void ShowReward()
    {
        TitleText.SetText($"Sales.{_sale.Name}.Title");
        TagRoot.Active = _sale.DiscountType != SaleDiscountType.None;
        if (TagRoot.Active) TagText.SetTextFormat(Texts + _sale.DiscountType, _sale.Discount);
        RewardMetaObjectInfo? thing = _reward.MetaObjects.FirstOrDefault();
        MetaObjectIconImage.Sprite = thing == null ? null : _state!.SpriteSetupController.MetaTemplatesSetup?.GetMetaShopIcon(thing.MetaObjectType);
        MetaObjectAmountText.Text = thing?.Amount > 1 ? $"x{thing.Amount}" : "";
        SaleIconImage.Sprite = _reward.Soft > 0 ? CoinsSprite : GoodsSprite;
        SaleIconImage.Node.Active = MetaObjectIconImage.Sprite == null;
        MetaObjectIconRoot.Active = MetaObjectIconImage.Sprite != null;
        SoftRoot.Active = _reward.Soft > 0;
        SoftAmountText.Text = $"{_reward.Soft}";
        List<(Sprite? Icon, string Amount)> items = ShopItemView.GetItems(_reward, _state!.SpriteSetupController, _state.LocaleController, isTight: true);
        if (items.Count > SaleItems.Count) Log.TraceErrorFormat(FarmLogTag.Behaviour, this, "Not enough SaleItems '{0}'", SaleItems.Count);
        ShopItemView.ShowAll(SaleItems, items);
    }

    private void ShowPrice(ShopController shop)
    {
        SoftIconRoot.Active = _sale.PriceSoft > 0;
        PriceText.Text = _sale.PriceSoft > 0 ? $"{_sale.PriceSoft}" : shop.GetPriceText(_sale);
    }

    private void ShowTime()
    {
        TimeSpan left = Sales.IsSaleActive(_sale.Name) ? Sales.GetActiveSaleEndTime(_sale.Name) - _state!.TimeController.InterpolatedTime : TimeSpan.Zero;
        TimerText.Text = TimeDelta.FromSpan(left).Pretty;
    }

    /// <summary>Its time is over while the player looks at it, or it was bought often enough.</summary>
    private void OnSaleFinished((string Name, SaleFinishReason Reason) finished)
    {
        if (finished.Name != _sale.Name || finished.Reason is not (SaleFinishReason.TimeOut or SaleFinishReason.PurchaseLimitMet)) return;
        _isTimeOver = finished.Reason == SaleFinishReason.TimeOut;
        Sales.SetFinishedSaleShown(_sale.Name);
        ShowTime();
    }

    private void Buy()
    {
        if (_sale.PriceSoft > 0) BuyWithSoft(_state!);
        else BuyWithMoney().Forget(this);
    }

    private void BuyWithSoft(GameState state)
    {
        using (state.BeginUnsaveGroup(saveAnyways: false))
        {
            if (!state.BalanceController.TrySubSoft(_sale.PriceSoft, "buy_sale"))
            {
                _windows.TryShowShopWindow(hideOnPurchaseSuccess: false);
                return;
            }
            state.RewardController.SetPendingRewardInfo(PendingId, _reward);
            Sales.OnSalePurchased(_sale.Name);
        }
        Leave();
        _windows.TryShowRewardWindow(_reward, "Common", "sale", PendingId);
    }

    private async Task BuyWithMoney()
    {
        // The window may be gone before the payment comes.
        SalesController sales = Sales;
        string name = _sale.Name;
        if (await Checkout.BuyOffer(_sale, _reward, "sale", () => sales.OnSalePurchased(name)) && _state != null) Leave();
    }

    private void Leave()
    {
        _isTimeOver = false;
        OnHide();
    }
}
