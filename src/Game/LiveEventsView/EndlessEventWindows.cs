namespace Tillory.Events.Windows;

/// <summary>Opens the window of the suns after the last farm.</summary>
public static class EndlessEventWindows
{
    private static GameState State => GameState.Instance;

    extension(BaseWindowsHelper windows)
    {
        public Task TryShowEndlessGameplayEventStartedWindow() =>
            windows.ShowWindow<EndlessGameplayEventWindow>(window => window.InitEventStarted(windows, State));

        public Task TryShowEndlessGameplayEventInProgressWindow() =>
            windows.ShowWindow<EndlessGameplayEventWindow>(window => window.InitEventInProgress(windows, State));

        public Task TryShowEndlessGameplayEventFinishedWindow() =>
            windows.ShowWindow<EndlessGameplayEventWindow>(window => window.InitEventFinished(windows, State));
    }
}
