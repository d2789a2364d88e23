/*
 * Checks the cheats that move a developer to another level or begin a new farm: what they must
 * keep, what they set aside and what the player is told afterwards. Each test opens a MakersGame
 * with a prepared save, runs cheats through CheatHelper and compares the game state before and
 * after. Jumps run inside game.Finish, so that the checks after it see their outcome.
 */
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
        // Taken once, after the changes above, so each jump is compared with the same state and
        // losses cannot add up unseen.
        string before = Describe(state);
        foreach (int level in (int[])[59, 4, 0])
        {
            game.Finish(() => CheatHelper.GoToLevel(level, upload: false));
            Assert.Equal(level, state.ProgressController.NextRegularLevelId.GlobalIndex);
            Assert.Equal(before, Describe(state));
        }
        Assert.Empty(game.Log.Errors);
        int levels = state.FarmController.GetOrderedFarmNames().Sum(state.FarmController.GetTotalFarmLevels);
        // Indexes start at 0, so the number of levels is one past the last index. The message
        // counts from 1: with 60 levels, index 60 is refused as level 61. Progress stays at 0,
        // where the loop left it.
        game.Finish(() => CheatHelper.GoToLevel(levels, upload: false));
        Assert.Equal(0, state.ProgressController.NextRegularLevelId.GlobalIndex);
        Assert.Equal([$"There is no level {levels + 1}: the last one is {levels}."], game.Log.Errors);
    }

    /// <summary>Only farms that a cheat has begun are nobody's.</summary>
    [Fact]
    public void The_makers_own_farm_can_be_had_back_however_often_a_cheat_begins_anew()
    {
        using MakersGame game = MakersGame.OpenMenu("""farm="America" level="7" """);
        int? FindLevel() => FarmGlance.Read(game.State.ReadSetAside()!)?.Level;
        game.Finish(static () => CheatHelper.GoToLevel(3, upload: false));
        // The save says level 7, counted from 0, and the glance says 8, counted from 1. It has to
        // stay 8, because farms begun by a cheat must not replace the one set aside first.
        Assert.Equal(8, FindLevel());
        game.Finish(static () => CheatHelper.GoToLevel(1, upload: false));
        Assert.Equal(8, FindLevel());
        CheatHelper.ResetMachine();
        Assert.Equal(8, FindLevel());
        CheatHelper.ResetProfile();
        Assert.Equal(8, FindLevel());
    }

    /// <summary>
    /// One start lies beyond the target level and one before it, so the jump is tried both
    /// backwards and forwards.
    /// </summary>
    [Theory]
    [InlineData(9)]
    [InlineData(1)]
    public void After_a_jump_players_are_told_only_of_machines_that_are_new(int start)
    {
        using MakersGame game = MakersGame.OpenMenu($"""farm="America" level="{start}" """);
        UpgradesController upgrades = game.State.UpgradesController;
        game.Finish(static () => CheatHelper.GoToLevel(4, upload: false));
        Assert.Empty(upgrades.GetNeedToShowUnlockedUpgrades());
        var next = new LevelId("America", 4);
        // Progress is moved on first and the event is raised after it, so listeners find the level
        // already finished.
        game.State.ProgressController.FinishLevel(next, 100, won: true);
        EventManager.Fire(new LevelFinished(next, 100, [], 1, LevelWon: true, Preemptively: false, LevelLimitType.None));
        Assert.Equal(["Chicken"], upgrades.GetNeedToShowUnlockedUpgrades());
        CheatHelper.SkipLevels(2);
        // Chicken was told before and is not repeated; only what the two skipped levels unlock is
        // listed.
        Assert.Equal(["Stove", "eggs"], upgrades.GetNeedToShowUnlockedUpgrades());
    }

    /// <summary>
    /// Unlimited lives run down while the test goes on, so the time left is rounded to minutes to
    /// keep the texts equal.
    /// </summary>
    private static string Describe(GameState state) =>
        $"{state.BalanceController.Soft} {state.LivesController.Lives} {Math.Round(state.LivesController.UnlimitedLivesLeft.TotalMinutes)} "
            + $"{state.LocaleController.CurrentLocale} {string.Join(',', state.ABTestController.ActiveTests)} {string.Join(',', state.DefsController.FeatureOverrides)}";
}
