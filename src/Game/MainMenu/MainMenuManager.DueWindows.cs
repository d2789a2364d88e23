namespace Tillory.MainMenu;

/// <content>What the player is told and gets on arrival, and in which order.</content>
public sealed partial class MainMenuManager
{
    private const string CommonReward = "Common";

    /// <summary>The player has seen an ad after the level that led here.</summary>
    private bool _hasSeenAd;

    /// <summary>They came with a payment that only another farm of the player had.</summary>
    private bool HasPurchasesFromOtherFarm => state.RewardController.PendingRewardIds.Any(IsFromOtherFarm);

    private async Task ProcessStartWindows()
    {
        if (Attendance.IsUnattended || !await TellOfClientAndSave()) return;
        if (await TryShowUpdateRewardWindow())
        {
            await TryShowNewCurrencyConversionWindow();
            await TryShowMigrate0280RewardWindow();
            await TryShowEndlessEventFinishedWindow();
            return;
        }
        await ShowAdAfterLevel();
        Func<Task<bool>>[] steps =
        [
            TryShowPurchasesFromOtherFarm, TryTellOfLeftLevel, TryShowNewCurrencyConversionWindow, TryShowStory, SaveProgressView.TryGetLoginReward,
            TryShowEndlessEventFinishedWindow, TryShowEndlessEventStartedWindow,
            TryShowStrikeEventFinalRewardWindow, TryShowStrikeEventFinishedWindow, TryShowStrikeEventStartedWindow,
            TryShowStarterPackWindow, TryShowSaleWindow, TryShowEndlessEventInProgressWindow,
            TryShowNoAdsOfferWindow, TryShowRateWindow, TryShowInterviewWindow,
            TryShowEndlessEventInProgressWindowOnFirstLoad, TryShowUnlockedUpgradesUpgradesDeliveryWindow, TryShowFinishedDeliveriesUpgradesDeliveryWindow,
        ];
        foreach (Func<Task<bool>> step in steps)
            if (await step()) break;
        await TryPlayStrikeEventAdvanceAnimation();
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
        if (PlayerKey.LostPlayer is { } playerId)
        {
            await Closed(windows.TryShowDamagedKeyWindow(playerId));
            PlayerKey.LostPlayer = null;
        }
        if (state.StateController.FindReplacedFarm() is { } farms) await Closed(windows.TryShowReplacedFarmWindow(farms));
        // Nothing else is said while the player is asked which farm to play, nor when another one is about to open.
        await Frames.Until(() => !windows.HasWindows && !state.StateController.HasQuestion, _leaving.Token);
        return !Loading.IsActive;
    }

    private static bool IsFromOtherFarm(string rewardId) => rewardId.StartsWith(PlayerStateController.PurchasesId, StringComparison.Ordinal);

    private async Task<bool> TryShowPurchasesFromOtherFarm()
    {
        if (state.RewardController.PendingRewardIds.FirstOrDefault(IsFromOtherFarm) is not { } id) return false;
        await Closed(windows.TryShowRewardWindowAsync(state.RewardController.GetPendingRewardInfo(id)!, "ShopPurchase", "shop", id));
        return true;
    }

    private async Task<bool> TryTellOfLeftLevel()
    {
        bool hasLeftRoad = state.StrikeEventController.HasLeftRoad;
        if (!hasLeftRoad && !state.LivesController.HasLeftLevel) return false;
        state.StrikeEventController.HasLeftRoad = false;
        state.LivesController.ForgetLeftLevel();
        await Closed(windows.TryShowInformationWindowAsync("MainMenu.LeftLevel.Title", "MainMenu.LeftLevel." + (hasLeftRoad ? "Road" : "Message")));
        return true;
    }

    /// <summary>Nothing else opens while the characters talk.</summary>
    private static Task<bool> TryShowStory()
    {
        EventManager.Fire(new StoryWanted());
        return Task.FromResult(RunningStory.IsActive);
    }

    private async Task<bool> TryShowUpdateRewardWindow()
    {
        UpdateController update = state.UpdateController;
        if (!update.HavePendingReward) return false;
        RewardInfo? reward = update.GetPendingReward();
        if (reward is { IsEmpty: false }) state.RewardController.Owe("update_reward", reward, update.ResetPendingReward);
        else update.ResetPendingReward();
        await Closed(windows.TryShowUpdateRewardWindow());
        if (reward is { IsEmpty: false }) await Closed(windows.TryShowRewardWindowAsync(reward, CommonReward, "update_reward", "update_reward"));
        return true;
    }

    private async Task<bool> TryShowNewCurrencyConversionWindow()
    {
        if (state.UpdateController.GetNewCurrencyConversionReward() is not { } reward) return false;
        await Closed(windows.TryShowNewCurrencyConversionWindow(reward));
        return true;
    }

    /// <summary>Panic buttons became weaker once, so everybody got more of them.</summary>
    private async Task TryShowMigrate0280RewardWindow()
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
        state.RewardController.Owe(Id, reward, () =>
        {
            boosters.TrySubBooster(BoosterType.PanicButton, old);
            boosters.ResetNeedMigrate0280();
        });
        await Closed(windows.TryShowRewardWindowAsync(reward, CommonReward, Id, Id));
    }

    private async Task ShowAdAfterLevel()
    {
        if (Loading.Payload is not AfterLevelLoadingPayload { HasLevelResult: true } level) return;
        AdvertisementController ads = state.AdvertisementController;
        _hasSeenAd = level.AfterLevelAdWatched;
        if (!level.LevelResult || !ads.NeedShowAfterLevelAd(level.LevelId!, won: true, level.DoubleRewardReceived)) return;
        await AfterLevelAdService.TryShowAfterLevelVideoAsync(adBlock, isShown => _hasSeenAd = isShown, ads);
        _leaving.Token.ThrowIfCancellationRequested();
    }

    private async Task<bool> TryShowInterviewWindow()
    {
        if (!InternetConnection.IsAvailable || state.InterviewController.GetCurrentInterview(state.ProgressController.NextRegularLevelId) is not { } interview)
            return false;
        await Closed(windows.TryShowInterviewWindow(interview));
        return true;
    }

    private async Task<bool> TryShowUnlockedUpgradesUpgradesDeliveryWindow()
    {
        if (!state.UpgradesController.NeedShowAnyUpgradeUnlock) return false;
        await Closed(windows.TryShowUnlockedUpgradesUpgradesDeliveryWindowAsync());
        return true;
    }

    private async Task<bool> TryShowFinishedDeliveriesUpgradesDeliveryWindow()
    {
        if (!state.UpgradesDeliveryController.CanFinishAnyDelivery) return false;
        await Closed(windows.TryShowFinishedDeliveriesUpgradesDeliveryWindowAsync());
        return true;
    }
}
