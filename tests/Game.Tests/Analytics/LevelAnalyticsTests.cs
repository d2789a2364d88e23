/*
 * Pins down the names and values of the properties that level starts and endless lives send to
 * analytics. The events are built directly, without playing a level, and their property
 * dictionaries are compared with what is expected. Both kinds of level start share one set of
 * boosters.
 */
namespace Tillory.Tests.Analytics;

public sealed class LevelAnalyticsTests : GameTest
{
    private static readonly Dictionary<BoosterType, int> Boosters = new()
    {
        [BoosterType.Shield] = 1,
        [BoosterType.Zen] = 0,
        [BoosterType.PanicButton] = 1,
    };

    [Fact]
    public void A_start_says_with_which_boosters()
    {
        // Zen has a count of 0 but is in the list of timed ones, so it must show up as
        // time_boost_zen_used and not as boost_zen_used; Shield, with 1, does the reverse under
        // the name non-stick.
        var boosters = new UsedBoosters(Boosters, [BoosterType.Zen], 2, 100);
        LevelId level = new("America", 4);
        Dictionary<string, object?> told = new RegularLevelStarted(
            0, level, LevelDifficultyGrade.Hard, 3, isAdBoosterUsed: true, isRecommendedBoosterUsed: false, boosters, 50, 0, "").EventProperties;
        Assert.Equal("farm_number farm_name farm_level level_number rank attempt ad_boost_used recommended_pre_boost_used recommend_upgrades_efficiency "
            + "recommend_upgrades_money spent_boosts_in_soft balance time_boost_non-stick_used boost_non-stick_used time_boost_zen_used boost_zen_used "
            + "boosts_used boost_pre_level_used", string.Join(' ', told.Keys));
        Assert.Equal((1, 0, 1, 0, 1, "Hard"), (told["boost_non-stick_used"], told["time_boost_non-stick_used"], told["time_boost_zen_used"],
            told["boost_zen_used"], told["boosts_used"], told["rank"]));

        told = new EventLevelStarted("road", 1, 0, 2, "America", false, boosters).EventProperties;
        // The same boosters count as 2 here and as 1 above, where the panic button has no property
        // of its own.
        Assert.Equal((3, 2, 1, EventName.StrikeEvent), (told["attempt"], told["boosts_used"], told["boost_panic_button_used"], told["event_type"]));
    }

    /// <summary>
    /// 150 seconds are 2.5 minutes and go down to 2, 210 are 3.5 and go up to 4. Rounding halves up
    /// would fail the first row, cutting them off the second.
    /// </summary>
    [Theory]
    [InlineData(150, 2)]
    [InlineData(210, 4)]
    public void Minutes_of_endless_lives_are_rounded_to_the_even_one(int seconds, int minutes) =>
        Assert.Equal(minutes, new UnlimitedLivesReceived(TimeSpan.FromSeconds(seconds), "shop").EventProperties["count"]);
}
