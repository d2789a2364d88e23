using static Tillory.MainMenu.RateMeContext;

namespace Tillory.MainMenu;

/// <content>What the player is offered and asked on arrival. Offers for a time wait until it is known how late it is.</content>
public sealed partial class MainMenuManager
{
    private async Task<bool> TryShowStarterPackWindow()
    {
        // What is new in the kitchen arrives before anybody cooks with it.
        if (state.UpgradesController.NeedShowAnyUpgradeUnlock || state.UpgradesDeliveryController.CanFinishAnyDelivery) return false;
        if (!state.TimeController.IsAvailable || !state.ShopController.Store.HasCashDesk || FindStarterPack() is not { } pack) return false;
        await Closed(windows.TryShowStarterPackWindowAsync(pack));
        return true;
    }

    /// <summary>The pack that runs, now and then; one that has run out while the player was away, a last time.</summary>
    private StarterPackInfo? FindStarterPack()
    {
        StarterPackController packs = state.StarterPackController;
        DateTime now = state.TimeController.InterpolatedTime;
        if (packs.HasActiveStarterPack)
        {
            if (packs.TryFinishActiveStarterPackByTime()) return FindFinishedStarterPack(packs, now);
            bool isDue = packs.ActiveStarterPackName is { } name && packs.GetStarterPackInfo(name) is { } info
                && (packs.ActiveStarterPackLastShowTime == DateTime.MinValue || packs.ActiveStarterPackLastShowTime + info.ShowInterval.Span < now);
            if (!isDue) return null;
        }
        else if (!packs.TryStartStarterPack())
        {
            return null;
        }
        packs.UpdateActiveStarterPackLastShowTime();
        return packs.GetStarterPackInfo(packs.ActiveStarterPackName!);
    }

    private StarterPackInfo? FindFinishedStarterPack(StarterPackController packs, DateTime now)
    {
        foreach (FinishedStarterPackState late in packs.FinishedStarterPackStates.Where(finished => finished.MaxShowAfterFinishTime <= now))
            late.ShownAfterFinish = true;
        FinishedStarterPackState? found = packs.FinishedStarterPackStates
            .Where(finished => !finished.ShownAfterFinish && packs.TryGetStarterPackInfo(finished.Name) != null)
            .MinBy(static finished => finished.MaxShowAfterFinishTime);
        if (found == null) return null;
        found.ShownAfterFinish = true;
        state.Save();
        return packs.TryGetStarterPackInfo(found.Name);
    }

    private async Task<bool> TryShowSaleWindow()
    {
        if (!state.TimeController.IsAvailable) return false;
        StartSales();
        if (FindSale() is not { } sale) return false;
        await Closed(windows.TryShowSaleWindowAsync(sale));
        return true;
    }

    /// <summary>At most one moment starts sales in a visit.</summary>
    private void StartSales()
    {
        SalesController sales = state.SalesController;
        if (sales.TryStartSales(SaleTriggerType.MetaEnter)) return;
        if (Loading.Payload is AfterLevelLoadingPayload { HasLevelResult: true } level)
        {
            if (sales.TryStartSales(SaleTriggerType.AfterLevelEnd)) return;
            if (!level.LevelResult && sales.TryStartSales(SaleTriggerType.AfterLevelLoss)) return;
        }
        if (_hasSeenAd) sales.TryStartSales(SaleTriggerType.AfterInterstitial);
    }

    /// <summary>A sale that the player has not seen; then one that runs, once a day; then one that is over, a last time.</summary>
    private SaleInfo? FindSale()
    {
        SalesController sales = state.SalesController;
        DateTime now = state.TimeController.InterpolatedTime;
        return FindInfo(sales.ActiveSaleStates.Values.Where(static sale => sale.LastShown == DateTime.MinValue).Select(static sale => sale.Name))
            ?? FindInfo(sales.ActiveSaleStates.Values.Where(sale => now - sale.LastShown >= TimeSpan.FromDays(1)).Select(static sale => sale.Name),
                withEventSales: false)
            ?? FindInfo(sales.FinishedSaleStates.Values.Where(sale => !sale.Shown && sale.MaxShowTime >= now).Select(static sale => sale.Name));

        SaleInfo? FindInfo(IEnumerable<string> names, bool withEventSales = true) =>
            names.Select(sales.GetSaleInfo)
                .FirstOrDefault(info => info != null && state.ShopController.CanOffer(info) && (withEventSales || !info.IsEventSale));
    }

    private async Task<bool> TryShowNoAdsOfferWindow()
    {
        if (!_hasSeenAd || !state.TimeController.IsAvailable || !state.NoAdsOfferController.CanShowNoAdsOfferWindow) return false;
        state.NoAdsOfferController.OnNoAdsOfferWindowShown();
        await Closed(windows.TryShowNoAdsOfferWindowAsync());
        return true;
    }

    private async Task<bool> TryShowRateWindow()
    {
        RateMeController rateMe = state.RateMeController;
        if (rateMe.RateUrl.Length == 0 || !InternetConnection.IsAvailable || !rateMe.TryStartShow()) return false;
        var context = new RateMeContext();
        await Closed(windows.TryShowRateMeWindow(context));
        if (context.CurInitialChoice == null)
        {
            Log.TraceError(FarmLogTag.Manager, "RateMeWindow didn't return initial choice");
            return true;
        }
        EventManager.Fire<IAnalyticsEvent>(new RateMeWindowShown($"{context.CurInitialChoice}"));
        bool hasAnswered = context.CurInitialChoice switch
        {
            PlayerChoice.Rate => Links.OpenPage(rateMe.RateUrl),
            PlayerChoice.Feedback => state.HelpshiftController.ShowConversation() || CustomerSupport.TryWriteLetter(state),
            _ => false,
        };
        if (hasAnswered) await Closed(windows.TryShowInformationWindowAsync("MainMenu.RateMeWindow.Thanks.Title", "MainMenu.RateMeWindow.Thanks.Message"));
        return true;
    }
}
