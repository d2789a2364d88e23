namespace Tillory.Tests;

public class CheatTests
{
    [Fact]
    public void WhoGoesToAnotherLevelKeepsEverythingElse()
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
        game.Finish(static () => CheatHelper.GoToLevel(90, upload: false));
        Assert.Equal(0, state.ProgressController.NextRegularLevelId.GlobalIndex);
        Assert.Equal(["There is no level 91: the last one is 90."], game.Log.Errors);
    }

    private static string Describe(GameState state) =>
        $"{state.BalanceController.Soft} {state.LivesController.Lives} {Math.Round(state.LivesController.UnlimitedLivesLeft.TotalMinutes)} "
            + $"{state.LocaleController.CurrentLocale} {string.Join(',', state.ABTestController.ActiveTests)} {string.Join(',', state.DefsController.FeatureOverrides)}";
}
