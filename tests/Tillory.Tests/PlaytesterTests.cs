namespace Tillory.Tests;

public sealed class PlaytesterTests
{
    /// <summary>A sample of what "tools/Balance table America" measures for all forty levels and a hundred players of each kind.</summary>
    [Fact]
    public void A_casual_player_gets_through_the_first_levels_at_the_first_try()
    {
        using var campaign = new Campaign(Habits.Casual, 5);
        Play[] plays = [.. campaign.Run("America", 6, 1)];
        Assert.Equal([0, 1, 2, 3, 4, 5], plays.Select(static play => play.Level));
        Assert.All(plays, static play => Assert.True(play is { IsWon: true, Tries: 1, Seconds: > 50 and < 180 }));
        Assert.Empty(campaign.Errors);
    }

    /// <summary>Levels bring what the next repair takes, so there is something new at home after nearly every level.</summary>
    [Fact]
    public void Whoever_comes_home_after_each_level_can_repair_something_nearly_every_time()
    {
        using var campaign = new Campaign(Habits.Casual, 5) { LovesTown = true };
        Assert.Equal(9, campaign.Run("America", 9, 3).DistinctBy(static play => play.Level).Count());
        Assert.Equal(
            [
                (1, "MainHouse Walls"), (3, "MainHouse Roof"), (4, "Barn Walls"), (5, "Barn Roof"), (6, "WheatField_0 Repair"),
                (7, "Mill Repair"), (8, "Bakery Repair"), (9, "House_0_0 Repair"),
            ],
            campaign.Repairs.Select(static repair => (repair.Levels, $"{repair.Step.ObjectName} {repair.Step.StepName}")));
        Assert.Empty(campaign.Errors);
    }

    [Fact]
    public void The_same_seed_gives_the_same_levels_to_the_last_coin_however_long_they_load()
    {
        Assert.Equal(PlayWithLoadingFramesOf(1 / 200f), PlayWithLoadingFramesOf(1 / 7f));

        static Play[] PlayWithLoadingFramesOf(float seconds)
        {
            using var campaign = new Campaign(Habits.Casual, 2) { LoadingFrameTime = () => seconds };
            return [.. campaign.Run("America", 6, 1)];
        }
    }

    /// <summary>Or the last farm's upgrades would seem to be worth nothing.</summary>
    [Fact]
    public void Whoever_has_won_everything_can_still_try_a_level_without_an_upgrade()
    {
        using var campaign = new Campaign(Habits.Good, 1);
        campaign.PlayOnce(new LevelId("America", 0), 1);
        GameState state = GameState.Instance;
        LevelId last = state.FarmController.GetLastLevelId();
        string upgrade = state.UpgradesController.GetUpgradableUpgradeNames(last.FarmName).First();
        for (int day = 1; !state.ProgressController.IsLastRegularLevelWon; day++) campaign.PlayOnce(last, day);
        Assert.True(state.UpgradesController.GetCurUpgradeLevel(last.FarmName, upgrade) > 0);
        campaign.PlayOnce(last, 1, without: upgrade);
        Assert.Equal(0, state.UpgradesController.GetCurUpgradeLevel(last.FarmName, upgrade));
    }

    [Fact]
    public void Nothing_that_is_drawn_while_a_level_loads_changes_it()
    {
        int draws = 0;
        using var campaign = new Campaign(Habits.Casual, 1)
        {
            LoadingFrameTime = () =>
            {
                for (int i = 0; i < draws; i++) Chance.Game.Share();
                return 1 / 30f;
            },
        };
        (int, int, float)[] days = new (int, int, float)[3];
        for (; draws < days.Length; draws++)
        {
            Play play = campaign.PlayOnce(new LevelId("America", 6), 5);
            days[draws] = (play.Progress, campaign.LastPoints, play.Seconds);
        }
        Assert.Single(days.Distinct());
    }

    /// <summary>One fish makes several soups; a bowl gets its ice cream while the farmer does something else.</summary>
    [Theory]
    [InlineData("Lakehouse", "Soup")]
    [InlineData("Beach", "FruitBowl_Ice")]
    public void A_machine_that_comes_late_wins_its_level_together_with_the_others_but_not_alone(string farm, string dish)
    {
        using var campaign = new Campaign(Habits.Casual, 1);
        var first = new LevelId(farm, 20);
        Assert.True(campaign.PlayOnce(first, 1).IsWon);
        Play alone = campaign.PlayOnce(first, 1, serving: dish);
        Assert.Equal((false, true), (alone.IsWon, alone.Progress > 0));
        Assert.Empty(campaign.Errors);
    }
}
