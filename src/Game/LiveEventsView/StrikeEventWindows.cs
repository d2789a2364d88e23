namespace Tillory.Events.Windows;

/// <summary>Opens the windows of a road, on its map and in the menu.</summary>
public static class StrikeEventWindows
{
    private static StrikeEventController Event => GameState.Instance.StrikeEventController;

    extension(BaseWindowsHelper windows)
    {
        public Task TryShowStrikeEventStartedWindowAsync() => windows.ShowWindow<StrikeEventWindow>(static window => window.InitStarted(Event));

        public Task TryShowStrikeEventHelpWindowAsync() => windows.ShowWindow<StrikeEventWindow>(static window => window.InitHelpScreen(Event));

        /// <param name="exitToMetaOnHide">The window leads to the menu.</param>
        public Task TryShowStrikeEventFinishedWindowAsync(bool exitToMetaOnHide) =>
            windows.ShowWindow<StrikeEventWindow>(window => window.InitFinished(exitToMetaOnHide, Event));

        /// <summary>
        /// Hands the gift over, unless the player has it. From here on it waits among the rewards that are owed: it comes once, whatever happens.
        /// </summary>
        public async Task TryShowStrikeEventFinalRewardWindow()
        {
            GameState state = GameState.Instance;
            if (!Event.ActiveEventNeedClaimReward || Event.ActiveEventReward is not { } reward) return;
            state.RewardController.Owe(StrikeEventController.RewardSource, reward, Event.EventRewardClaimed);
            const string Source = StrikeEventController.RewardSource;
            var owed = new OwedReward(Source, Source, reward, state.RewardController, new CommonRewardProcessor(state));
            await windows.ShowWindow<StrikeEventFinalRewardWindow>(window =>
                window.Init(reward, "Common", owed, windows, state.AdvertisementController, state.SpriteSetupController, state.LocaleController));
            owed.Pay();
        }
    }
}
