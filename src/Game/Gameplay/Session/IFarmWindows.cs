namespace Tillory.Behaviour.Gameplay;

/// <summary>The windows that a level opens. While one of them is open the level stands still.</summary>
public interface IFarmWindows
{
    /// <summary>One is open, waiting or on its way.</summary>
    bool HasWindows { get; }

    /// <summary>Shows what the level asks for; done when the player has seen it.</summary>
    Task TryShowGoalsWindow();

    void TryShowPauseWindow();

    /// <summary>Offers to go on with a level that is about to be lost.</summary>
    void TryShowPreLoseWindow(LevelLimitType limitLossReason);

    void TryShowWinWindow();

    /// <param name="booster">Resolved with the booster that the player took, or with <see cref="BoosterType.Unknown"/>.</param>
    Task TryShowBoosterSuggestionWindowAsync(Promise<BoosterType> booster);

    /// <summary>Hands over the machines that have arrived.</summary>
    Task TryShowFinishedDeliveriesUpgradesDeliveryWindowAsync();

    /// <summary>Sells a booster to a player who has none left.</summary>
    void TryShowBuyBoosterWindow(BoosterType boosterType);

    /// <summary>Offers to play a lost level again.</summary>
    /// <param name="enabledBooster">Is switched on already.</param>
    void TryShowReplayWindow(bool preemptively, LevelLimitType limitLossReason, BoosterType enabledBooster);
}
