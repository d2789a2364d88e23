using Tillory.Context;
using Tillory.Engine;
using Tillory.Service.Loading;
using Tillory.Ui;
using Tillory.Utils;
using static Tillory.MainMenu.RateMeContext;

namespace Tillory.MainMenu;

public sealed partial class MainMenuManager
{
    private const string CommonReward = "Common";

    /// <summary>The player has seen an ad after the level that led here.</summary>
    private bool _hasSeenAd;

    private async Task ShowDueWindows()
    {
        if (!await TellOfClientAndSave()) return;
        if (await TryShowUpdateReward())
        {
            await TryShowCurrencyConversion();
            await TryShowPanicButtonReward();
            return;
        }
        await ShowAdAfterLevel();
        Func<Task<bool>>[] steps =
            [TryShowCurrencyConversion, TryShowStarterPack, TryShowSale, TryShowNoAdsOffer, TryShowRateMe, TryShowInterview, TryShowUnlockedUpgrades, TryShowFinishedDeliveries];
        foreach (Func<Task<bool>> step in steps)
            if (await step()) return;
    }

    /// <summary>Waits until a window is closed. In another scene nothing of this goes on.</summary>
    private Task Closed(Task window) => window.WaitAsync(_leaving.Token);

    /// <summary>Tells what is wrong with the game itself or with what it has saved. False when there is no way past it.</summary>
    private async Task<bool> TellOfClientAndSave()
    {
        if (state.IsFromFuture || state.VersionController.IsDeprecated)
        {
            windows.TryShowForceUpdateWindow(state.IsFromFuture ? ForceUpdateReason.SaveFromFuture : ForceUpdateReason.DeprecatedClientVersion);
            return false;
        }
        string message = state switch
        {
            { IsSaveFailing: true } => "NotSaved",
            { IsLastSaveLost: true, IsFirstSession: true } => "AllLost",
            { IsLastSaveLost: true } => "Lost",
            _ => "",
        };
        state.IsLastSaveLost = false;
        if (message.Length > 0) await Closed(windows.TryShowInformationWindowAsync("MainMenu.SaveWarning.Title", "MainMenu.SaveWarning." + message));
        return true;
    }

    private async Task<bool> TryShowUpdateReward()
    {
        UpdateController update = state.UpdateController;
        if (!update.HavePendingReward) return false;
        RewardInfo? reward = update.GetPendingReward();
        if (reward is { IsEmpty: false }) Owe("update_reward", reward, update.ResetPendingReward);
        else update.ResetPendingReward();
        await Closed(windows.TryShowUpdateRewardWindow());
        if (reward is { IsEmpty: false }) await Closed(windows.TryShowRewardWindowAsync(reward, CommonReward, "update_reward", "update_reward"));
        return true;
    }

    private async Task<bool> TryShowCurrencyConversion()
    {
        if (state.UpdateController.GetNewCurrencyConversionReward() is not { } reward) return false;
        await Closed(windows.TryShowNewCurrencyConversionWindow(reward));
        return true;
    }

    /// <summary>Panic buttons became weaker once, so everybody got more of them.</summary>
    private async Task TryShowPanicButtonReward()
    {
        const string Id = "migrate_0280";
        BoostersController boosters = state.BoostersController;
        if (!boosters.NeedMigrate0280) return;
        int old = boosters.GetBoosterAmount(BoosterType.PanicButton), now = (int)MathF.Round(state.DefsController.Migrate0280PanicButtonMultiplier * old);
        if (!boosters.IsBoosterUnlocked(BoosterType.PanicButton) || now <= old)
        {
            boosters.ResetNeedMigrate0280();
            return;
        }
        var reward = new RewardInfo { Boosters = [new RewardBoosterInfo { BoosterType = BoosterType.PanicButton, Amount = now }] };
        Owe(Id, reward, () =>
        {
            boosters.TrySubBooster(BoosterType.PanicButton, old);
            boosters.ResetNeedMigrate0280();
        });
        await Closed(windows.TryShowRewardWindowAsync(reward, CommonReward, Id, Id));
    }

    private async Task ShowAdAfterLevel()
    {
        if (Loading.Payload is not AfterLevelLoadingPayload { HasLevelResult: true } level) return;
        _hasSeenAd = level.LevelResult ? await state.AdvertisementController.TryShowAfterLevelVideo(level.LevelId!, won: true, level.DoubleRewardReceived) : level.AfterLevelAdWatched;
        _leaving.Token.ThrowIfCancellationRequested();
    }

    private async Task<bool> TryShowStarterPack()
    {
        if (FindStarterPack() is not { } pack) return false;
        await Closed(windows.TryShowStarterPackWindowAsync(pack));
        return true;
    }

    /// <summary>The pack that runs, now and then; one that has run out while the player was away, a last time.</summary>
    private StarterPackInfo? FindStarterPack()
    {
        (StarterPackController packs, DateTime now) = (state.StarterPackController, state.TimeController.InterpolatedTime);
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
        foreach (FinishedStarterPackState late in packs.FinishedStarterPackStates.Where(finished => finished.MaxShowAfterFinishTime <= now)) late.ShownAfterFinish = true;
        FinishedStarterPackState? found = packs.FinishedStarterPackStates.Where(finished => !finished.ShownAfterFinish && packs.TryGetStarterPackInfo(finished.Name) != null)
            .MinBy(static finished => finished.MaxShowAfterFinishTime);
        if (found == null) return null;
        found.ShownAfterFinish = true;
        state.Save();
        return packs.TryGetStarterPackInfo(found.Name);
    }

    private async Task<bool> TryShowSale()
    {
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
        (SalesController sales, DateTime now) = (state.SalesController, state.TimeController.InterpolatedTime);
        (ActiveSaleState State, SaleInfo Info)[] active = [.. sales.ActiveSaleStates.Values.Select(sale => (sale, sales.GetSaleInfo(sale.Name)!)).Where(static sale => sale.Item2 != null)];
        return active.FirstOrDefault(static sale => sale.State.LastShown == DateTime.MinValue).Info
            ?? active.FirstOrDefault(sale => !sale.Info.IsEventSale && now - sale.State.LastShown >= TimeSpan.FromDays(1)).Info
            ?? sales.FinishedSaleStates.Values.Where(sale => !sale.Shown && sale.MaxShowTime >= now).Select(sale => sales.GetSaleInfo(sale.Name)).FirstOrDefault(static info => info != null);
    }

    private async Task<bool> TryShowNoAdsOffer()
    {
        if (!_hasSeenAd || !state.NoAdsOfferController.CanShowNoAdsOfferWindow) return false;
        state.NoAdsOfferController.OnNoAdsOfferWindowShown();
        await Closed(windows.TryShowNoAdsOfferWindowAsync());
        return true;
    }

    private async Task<bool> TryShowRateMe()
    {
        if (!InternetConnection.IsAvailable || !state.RateMeController.TryStartShow()) return false;
        var context = new RateMeContext();
        await Closed(windows.TryShowRateMeWindow(context));
        FarmContext.Instance.GameAnalytics.Amplitude.LogEvent("rate_window", new Dictionary<string, object?>
        {
            ["rating"] = $"{context.CurInitialChoice}",
        });
        if (context.CurInitialChoice == PlayerChoice.Rate) Links.OpenPage(state.RateMeController.RateUrl);
        else if (context.CurInitialChoice == PlayerChoice.Feedback) state.HelpshiftController.ShowConversation();
        else return true;
        await Closed(windows.TryShowInformationWindowAsync("MainMenu.RateMeWindow.Thanks.Title", "MainMenu.RateMeWindow.Thanks.Message"));
        return true;
    }

    private async Task<bool> TryShowInterview()
    {
        if (!InternetConnection.IsAvailable || state.InterviewController.GetCurrentInterview(state.ProgressController.NextRegularLevelId) is not { } interview) return false;
        await Closed(windows.TryShowInterviewWindow(interview));
        return true;
    }

    private async Task<bool> TryShowUnlockedUpgrades()
    {
        if (!state.UpgradesController.NeedShowAnyUpgradeUnlock) return false;
        await Closed(windows.TryShowUnlockedUpgradesUpgradesDeliveryWindowAsync());
        return true;
    }

    private async Task<bool> TryShowFinishedDeliveries()
    {
        if (!state.UpgradesDeliveryController.CanFinishAnyDelivery) return false;
        await Closed(windows.TryShowFinishedDeliveriesUpgradesDeliveryWindowAsync());
        return true;
    }

    /// <summary>Notes a reward in the same save as what it is for, so that neither can be lost without the other.</summary>
    private void Owe(string id, RewardInfo reward, Action settle)
    {
        using UnsaveGroup group = state.BeginUnsaveGroup(saveAnyways: true);
        state.RewardController.SetPendingRewardInfo(id, reward);
        settle();
    }
}
