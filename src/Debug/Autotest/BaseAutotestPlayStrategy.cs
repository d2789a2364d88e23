namespace Tillory.Autotest;

/// <summary>The way through the game: which level comes next, and how the player gets there.</summary>
public abstract class BaseAutotestPlayStrategy(IAutotestReports reports)
{
    /// <summary>The level that is being played ends first.</summary>
    public bool NeedStop { get; private set; }

    protected static GameState GameState => GameState.Instance;

    protected IAutotestReports Reports => reports;

    /// <summary>Plays the level that is open. Null between levels.</summary>
    private BaseAutotestPlayer? AutotestPlayer { get; set; }

    private static WindowManager WindowManager => FarmContext.Instance.WindowManager;

    private static LoadingService LoadingService => FarmContext.Instance.LoadingService;

    public abstract Task Play();

    public void Stop()
    {
        NeedStop = true;
        AutotestPlayer?.Stop();
    }

    /// <summary>Whose hands play a level.</summary>
    protected abstract BaseAutotestPlayer CreatePlayer();

    /// <summary>As good as the kitchen should be, as far as the money goes.</summary>
    protected static void UpgradeFarmToRecommended()
    {
        UpgradesController upgrades = GameState.UpgradesController;
        if (GameState.ProgressController.NextLevelId is not { IsRegular: true } next) return;
        foreach (string name in upgrades.GetRecommendedUpgrades(next))
        {
            int total = upgrades.GetTotalUpgradeLevels(next.FarmName, name);
            for (int level = upgrades.GetCurUpgradeLevel(next.FarmName, name) + 1; level < total; level++)
            {
                int recommended = upgrades.GetUpgradeLevelInfo(next.FarmName, name, level)?.RecommendLevel ?? 0;
                if (recommended > 0 && next.LevelIndex >= recommended) upgrades.TryUpgrade(next.FarmName, name);
            }
        }
    }

    /// <summary>From the menu through its window. Behind a level the next one begins at once.</summary>
    protected async Task LoadNextLevelFromMeta()
    {
        if (GameState.ProgressController.NextLevelId is not { } next || next.IsEndless && !GameState.EndlessGameplayController.IsActive)
            throw new AutotestException("Can't start next level – last level is already won");
        if (Scenes.Find<MainMenuStarter>() is { } menu)
        {
            menu.WindowsHelper.TryShowPlayWindow(next);
            await AutotestUtils.WaitFor("The window before a level", static () => WindowManager.CurrentWindow is { IsVisible: true });
            reports.LogScreenshot();
            if (WindowManager.CurrentWindow?.Window is not PlayWindow window)
                throw new AutotestException("BaseAutotestPlayStrategy.LoadNextLevelFromMeta: can't find PlayWindow");
            window.TryStartLevel();
            await WaitSceneLoaded();
            return;
        }
        PayRewards();
        GameState.LevelController.StartLevel(next, [], recommendedPreLevelBoosterActive: false);
        await LoadingService.LoadFarmAsync(next.FarmName);
    }

    protected async Task PlayLevel()
    {
        AutotestPlayer = CreatePlayer();
        try
        {
            if (await AutotestPlayer.PlayLevel() is { } result) reports.LogLevelComplete(result.LevelId, result);
        }
        finally
        {
            AutotestPlayer = null;
        }
    }

    protected static Task WaitSceneLoaded() => AutotestUtils.WaitFor("The next scene", static () => !LoadingService.IsActive);

    /// <summary>The window that pays for a level is left without a press on its button.</summary>
    private static void PayRewards()
    {
        using UnsaveGroup group = GameState.BeginUnsaveGroup(saveAnyways: false);
        var processor = new CommonRewardProcessor(GameState);
        foreach (string id in GameState.RewardController.PendingRewardIds)
        {
            if (GameState.RewardController.GetPendingRewardInfo(id) is { } reward) processor.ApplyReward(reward, AutotestManager.Source);
            GameState.RewardController.ResetPendingRewardInfo(id);
        }
    }
}
