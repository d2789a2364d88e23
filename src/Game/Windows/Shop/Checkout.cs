namespace Tillory.MainMenu;

/// <summary>
/// Sells for a window, and hands over what was bought. What is paid for is owed to the player from that moment on, also when the game ends before.
/// </summary>
public sealed class Checkout(BaseWindowsHelper windows, ShopController shop, RewardController rewards)
{
    /// <summary>The player is paying, or has not got everything yet. The window must stay for that long.</summary>
    public bool IsBusy { get; private set; }

    /// <summary>Answers when the player has what was bought, or has decided against it.</summary>
    public Task<bool> Buy(IProductInfo product)
    {
        if (shop.GetWaitForGift(product) is { } wait)
        {
            windows.TryShowNextGiftWindow(product, wait);
            return Task.FromResult(false);
        }
        RewardInfo reward = ShopController.ConvertProductInfoToRewardInfo(product)!;
        bool isGift = shop.IsGift(product);
        return Buy(product, reward, null, async id =>
        {
            if (!isGift) await windows.TryShowSuccessfulPurchaseWindowAsync(product);
            await windows.TryShowRewardWindowAsync(reward, "ShopPurchase", "shop", id);
        });
    }

    /// <summary>The same for an offer that has a reward of its own.</summary>
    /// <param name="source">What the reward is for, for analytics.</param>
    /// <param name="settle">Notes the purchase, in the same save as the payment.</param>
    public Task<bool> BuyOffer(IProductInfo product, RewardInfo reward, string source, Action? settle = null) =>
        Buy(product, reward, settle, id => windows.TryShowRewardWindowAsync(reward, "Common", source, id));

    private async Task<bool> Buy(IProductInfo product, RewardInfo reward, Action? settle, Func<string, Task> handOver)
    {
        if (IsBusy) return false;
        IsBusy = true;
        try
        {
            string id = "";
            PurchaseFailReason failReason = await shop.Buy(product, () =>
            {
                // With the number of the payment, so that none takes another's place.
                id = $"_shop_{product.ProductId}_{shop.PurchaseCount}";
                rewards.SetPendingRewardInfo(id, reward);
                settle?.Invoke();
            }, reward);
            if (failReason == PurchaseFailReason.None) await handOver(id);
            else TellFailure(product, failReason);
            return failReason == PurchaseFailReason.None;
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
