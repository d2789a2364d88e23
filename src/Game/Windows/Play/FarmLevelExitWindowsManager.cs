namespace Tillory.Behaviour.Gameplay;

/// <summary>Leads out of a level: what the player sees after a loss, and which scene comes next.</summary>
public sealed class FarmLevelExitWindowsManager(GameState state, BaseCurLevelInfoProvider level, LoadingService loadingService)
{
    private bool _adShownAfterLose;

    /// <summary>Set by the starter before the level begins.</summary>
    public IFarmWindows Windows { get; set; } = null!;

    /// <summary>Always ends with the offer to play again. Levels of the event have their own way out.</summary>
    public async Task ShowLevelLoseWindows(bool preemptively, LevelLimitType limitLossReason)
    {
        if (!level.LevelId.IsRegular && !level.LevelId.IsEndless) return;
        BoosterType booster = BoosterType.Unknown;
        await Try(async () => booster = await SuggestBooster());
        await Try(async () =>
        {
            if (state.UpgradesDeliveryController.CanFinishAnyDelivery) await Windows.TryShowFinishedDeliveriesUpgradesDeliveryWindowAsync();
        });
        await Try(async () =>
        {
            if (!preemptively) await TryShowAd();
        });
        Windows.TryShowReplayWindow(preemptively, limitLossReason, booster);
    }

    public void ExitLevel(bool levelWon, bool doubleRewardReceived)
    {
        AfterLevelLoadingPayload result = AfterLevelLoadingPayload.FromLevel(level.LevelId, levelWon, doubleRewardReceived, _adShownAfterLose);
        if (level.LevelId.IsStrikeEvent && !state.StrikeEventController.ActiveEventHasCustomView) loadingService.LoadStrikeEventMeta(result);
        else loadingService.LoadMainMenu(result);
    }

    /// <summary>A step that fails costs the player only what it would have shown.</summary>
    private static async Task Try(Func<Task> step)
    {
        try
        {
            await step();
        }
        catch (Exception exception)
        {
            Log.TraceException(exception, important: true);
        }
    }

    private async Task TryShowAd()
    {
        AdvertisementController ads = state.AdvertisementController;
        if (!ads.NeedShowAfterLevelAd(level.LevelId, won: false, doubleRewardReceived: false)
            || !AfterLevelAdService.TryShowAfterLevelVideo(adBlock: null, onFinish: null, ads))
        {
            return;
        }
        await AfterLevelAdService.WaitAdStarted();
        _adShownAfterLose = true;
    }

    private async Task<BoosterType> SuggestBooster()
    {
        if (!state.BoosterSuggestionController.NeedShowBoosterSuggestion(level.LevelId)) return BoosterType.Unknown;
        BoosterType recommended = state.BoostersController.GetRecommendedBoosterAfterLose(level.LevelId);
        if (recommended == BoosterType.Unknown || state.BoostersController.IsUnlimitedBoosterActive(recommended)) return BoosterType.Unknown;
        var booster = new Promise<BoosterType>();
        await Windows.TryShowBoosterSuggestionWindowAsync(booster);
        if (booster.State == PromiseState.Resolved) return booster.Value;
        Log.TraceErrorFormat(Context.FarmLogTag.Manager,
            "FarmLevelExitWindowsManager.ShowLevelLoseWindowsAsync: unexpected booster suggestion promise state '{0}'", booster.State);
        return BoosterType.Unknown;
    }
}
