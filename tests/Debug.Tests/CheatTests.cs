namespace Tillory.Tests;

public class CheatTests
{
    [Fact]
    public void Whoever_goes_to_another_level_keeps_everything_else()
    {
        using MakersGame game = MakersGame.OpenMenu(more: """<balance soft="777"/><lives lives="9" migrated_0200="true"/>""");
        GameState state = game.State;
        state.LocaleController.CurrentLocale = SystemLanguage.German;
        state.DefsController.SetFeatureOverride(FeatureNames.RateMe, false);
        state.LivesController.AddUnlimitedLives(TimeDelta.FromMin(90), "test");
        string before = Describe(state);
        foreach (int level in (int[])[59, 4, 0])
        {
            game.Finish(() => CheatHelper.GoToLevel(level, upload: false));
            Assert.Equal(level, state.ProgressController.NextRegularLevelId.GlobalIndex);
            Assert.Equal(before, Describe(state));
        }
        Assert.Empty(game.Log.Errors);
        int levels = state.FarmController.GetOrderedFarmNames().Sum(state.FarmController.GetTotalFarmLevels);
        game.Finish(() => CheatHelper.GoToLevel(levels, upload: false));
        Assert.Equal(0, state.ProgressController.NextRegularLevelId.GlobalIndex);
        Assert.Equal([$"There is no level {levels + 1}: the last one is {levels}."], game.Log.Errors);
    }

    private static string Describe(GameState state) =>
        $"{state.BalanceController.Soft} {state.LivesController.Lives} {Math.Round(state.LivesController.UnlimitedLivesLeft.TotalMinutes)} "
            + $"{state.LocaleController.CurrentLocale} {string.Join(',', state.ABTestController.ActiveTests)} {string.Join(',', state.DefsController.FeatureOverrides)}";
}
