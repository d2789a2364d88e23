using Tillory.Engine;
using Tillory.Events;
using Tillory.Shop;
using Tillory.Ui;
using Tillory.Utils;

namespace Tillory.MainMenu;

/// <summary>Sells what costs real money. It opens with a few things and can show them all.</summary>
public sealed class ShopWindow : BaseWindow
{
    private BaseWindowsHelper _windows = null!;
    private GameState _state = null!;
    private bool _hideOnPurchaseSuccess, _isHandingOver;

    public required SmallShopWindow SmallShopWindow { get; init; }
    public required BigShopWindow BigShopWindow { get; init; }

    /// <summary>Says that whoever buys something is rid of ads.</summary>
    public required Node NoAdsPanel { get; init; }

    /// <param name="hideOnPurchaseSuccess">It closes after the first purchase.</param>
    public void Init(BaseWindowsHelper windows, GameState state, bool hideOnPurchaseSuccess)
    {
        (_windows, _state, _hideOnPurchaseSuccess) = (windows, state, hideOnPurchaseSuccess);
        SmallShopWindow.Init(this, state);
        BigShopWindow.Init(this, state);
        (SmallShopWindow.Node.Active, BigShopWindow.Node.Active) = (true, false);
        ShowNoAdsOffer(state.NoAdsOfferController.CanShowNoAdsOffer);
        state.ShopController.OnPurchaseFinished.Subscribe(this, OnPurchaseFinished);
        Controller.Show();
        SmallShopWindow.AppearAnim.Play();
    }

    public override void Deinit()
    {
        _state.ShopController.OnPurchaseFinished.Unsubscribe(OnPurchaseFinished);
        SmallShopWindow.Deinit();
        BigShopWindow.Deinit();
    }

    /// <summary>Stays until the player has what was bought.</summary>
    public override void OnHide()
    {
        if (!_isHandingOver) base.OnHide();
    }

    public void OpenBigWindow()
    {
        (SmallShopWindow.Node.Active, BigShopWindow.Node.Active) = (false, true);
        BigShopWindow.AppearAnim.Play();
    }

    /// <summary>What is paid for is owed to the player from that moment on, also when the game ends before it is handed over.</summary>
    public void Buy(IProductInfo product)
    {
        if (_isHandingOver || ShopController.ConvertProductInfoToRewardInfo(product) is not { } reward) return;
        _state.ShopController.Buy(product, () => _state.RewardController.SetPendingRewardInfo(IdOf(product), reward));
    }

    /// <summary>Each purchase has its own, so that none takes another's place.</summary>
    private string IdOf(IProductInfo product) => $"_shop_{product.ProductId}_{_state.ShopController.PurchaseCount}";

    private void OnPurchaseFinished(PurchaseFinished purchase)
    {
        if (purchase.Success)
        {
            ShowNoAdsOffer(false);
            HandOver(purchase.ProductInfo).Forget(this);
        }
        else if (purchase.FailReason != PurchaseFailReason.PurchaseDeferred)
        {
            if (InternetConnection.IsAvailable) _windows.TryShowPurchaseCancelledWindow(purchase.ProductInfo);
            else _windows.TryShowConnectionErrorWindow();
        }
    }

    private async Task HandOver(IProductInfo product)
    {
        string id = IdOf(product);
        if (_state.RewardController.GetPendingRewardInfo(id) is not { } reward) return;
        _isHandingOver = true;
        try
        {
            await _windows.TryShowSuccessfulPurchaseWindowAsync(product);
            await _windows.TryShowRewardWindowAsync(reward, "ShopPurchase", "shop", id);
        }
        finally
        {
            _isHandingOver = false;
        }
        if (_hideOnPurchaseSuccess) OnHide();
    }

    private void ShowNoAdsOffer(bool isShown)
    {
        NoAdsPanel.Active = isShown;
        SmallShopWindow.ShowNoAdsOffer(isShown);
        BigShopWindow.ShowNoAdsOffer(isShown);
    }
}
