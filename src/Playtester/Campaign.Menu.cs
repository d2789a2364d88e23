namespace Tillory.Playtester;

/// <content>What they do at home, between two levels.</content>
public sealed partial class Campaign
{
    private const int MostWindows = 20;
    private const float TimeToRead = 3;

    public static bool IsMenuOpen => FarmContext.Instance is { LoadingService.IsActive: false } && Scenes.FindAll("PlayButton").Count > 0;

    private void GoHome()
    {
        // Some stories lead straight into the next level.
        State.DefsController.SetFeatureOverride(FeatureNames.Story, false);
        MainThread.Post(static () => FarmContext.Instance.LoadingService.LoadMainMenu());
        Step();
        WaitForMenu();
        foreach (MetaRestorationStep step in new Homecoming(_game, Step).Repair()) Repairs.Add((State.ProgressController.NextRegularLevelId.GlobalIndex, step));
    }

    private void WaitForMenu()
    {
        long end = Environment.TickCount64 + 60_000;
        while (!IsMenuOpen)
        {
            if (Environment.TickCount64 > end) throw new TimeoutException("The menu did not open. " + string.Join('\n', _errors));
            StepLoading();
            Thread.Yield();
        }
        ReadWindows();
    }

    /// <summary>What waits in the menu is read and closed.</summary>
    private void ReadWindows()
    {
        WindowManager windows = FarmContext.Instance.WindowManager;
        for (int visit = 0; visit == 0 || windows.HasWindows; visit++)
        {
            if (visit > MostWindows) throw new TimeoutException($"{windows.CurrentWindow} cannot be closed.");
            for (float time = 0; time < TimeToRead; time += FrameTime) StepLoading();
            string answer = windows.CurrentWindow?.Window switch
            {
                UpgradesDeliveryWindow => "Claim",
                OfferWarningWindow => "Yes",
                _ => "",
            };
            if (answer.Length > 0) _game.Tap(answer);
            else MainThread.Post(() => windows.TryToHideByBackButton());
        }
    }
}
