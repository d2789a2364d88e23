using Tillory.Shop;
using Tillory.Ui;
using Tillory.Utils;

namespace Tillory.MainMenu;

/// <summary>Sells for a window, and hands over what was bought.</summary>
public sealed class Checkout(BaseWindowsHelper windows, GameState state)
{
    /// <summary>The player is paying, or has not got everything yet. The window must stay for that long.</summary>
    public bool IsBusy { get; private set; }

    /// <summary>
    /// Answers when the player has what was bought, or has decided against it.
    /// What is paid for is owed to the player from that moment on, also when the game ends before it is handed over.
    /// </summary>
    public async Task<bool> Buy(IProductInfo product)
    {
        if (IsBusy || ShopController.ConvertProductInfoToRewardInfo(product) is not { } reward) return false;
        IsBusy = true;
        try
        {
            string id = "";
            PurchaseFailReason failReason = await state.ShopController.Buy(product, () =>
            {
                // With the number of the payment, so that none takes another's place.
                id = $"_shop_{product.ProductId}_{state.ShopController.PurchaseCount}";
                state.RewardController.SetPendingRewardInfo(id, reward);
            });
            if (failReason != PurchaseFailReason.None)
            {
                TellFailure(product, failReason);
                return false;
            }
            await windows.TryShowSuccessfulPurchaseWindowAsync(product);
            await windows.TryShowRewardWindowAsync(reward, "ShopPurchase", "shop", id);
            return true;
        }
        finally
        {
            IsBusy = false;
        }
    }

    private void TellFailure(IProductInfo product, PurchaseFailReason failReason)
    {
        if (failReason == PurchaseFailReason.PurchaseDeferred) return;
        if (InternetConnection.IsAvailable) windows.TryShowPurchaseCancelledWindow(product);
        else windows.TryShowConnectionErrorWindow();
    }
}
