namespace Tillory.Autotest;

/// <summary>Plays level after level, to the last one of the last farm. While an event goes on behind it, so does the test.</summary>
public class SimpleAutotestPlayStrategy(IAutotestReports reports) : BaseAutotestPlayStrategy(reports)
{
    private static bool IsLastRegularLevelWon => GameState.ProgressController.IsLastRegularLevelWon;

    public override async Task Play()
    {
        for (int left = AutotestSettings.LevelsToPlay; left > 0 && !NeedStop; left--)
        {
            if (IsLastRegularLevelWon && !GameState.EndlessGameplayController.IsActive) return;
            if (!IsLastRegularLevelWon) UpgradeFarmToRecommended();
            await LoadNextLevelFromMeta();
            await PlayLevel();
            await WaitSceneLoaded();
        }
    }

    protected override BaseAutotestPlayer CreatePlayer() => new SimpleAutotestPlayer(Reports);
}
