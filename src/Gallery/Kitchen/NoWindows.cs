/*
 * Answers requests for windows by opening none: the void methods do nothing, and the tasks are
 * already completed, so a caller that awaits one goes straight on.
 */
namespace Tillory.Gallery;

/// <summary>For a kitchen that never interrupts its visitor.</summary>
internal sealed class NoWindows : IFarmWindows
{
    public bool HasWindows => false;

    public Task TryShowGoalsWindow() => Task.CompletedTask;

    public void TryShowPauseWindow() { }

    public void TryShowPreLoseWindow(LevelLimitType limitLossReason) { }

    public void TryShowWinWindow() { }

    /// <summary>
    /// The promise is left as it is; only the returned task tells the caller to go on.
    /// </summary>
    public Task TryShowBoosterSuggestionWindowAsync(Promise<BoosterType> booster) => Task.CompletedTask;

    public Task TryShowFinishedDeliveriesUpgradesDeliveryWindowAsync() => Task.CompletedTask;

    public void TryShowBuyBoosterWindow(BoosterType boosterType) { }

    public void TryShowReplayWindow(bool preemptively, LevelLimitType limitLossReason, BoosterType enabledBooster) { }
}
