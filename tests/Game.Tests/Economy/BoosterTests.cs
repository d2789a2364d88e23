namespace Tillory.Tests.Economy;

public sealed class BoosterTests : EconomyTest
{
    [Fact]
    public void A_booster_unlocks_with_its_level_and_brings_what_was_waiting_for_it()
    {
        GameState state = Open();
        state.BoostersController.AddUnlimitedBooster(BoosterType.Shield, TimeDelta.FromHours(1), "gift");
        state.BoostersController.CheckUnlockBoosters();
        Assert.Equal((0, false, false), Shield(state));

        Play(state);
        Clock.Now += TimeSpan.FromHours(2);
        state = Open();
        state.BoostersController.CheckUnlockBoosters();
        Assert.Equal((2, true, true), Shield(state));
        Assert.Equal((true, false),
            (state.BoostersController.IsBoosterShownInMenu(BoosterType.Shield), state.BoostersController.IsBoosterUnlocked(BoosterType.Zen)));

        state.BoostersController.AddUnlimitedBooster(BoosterType.Shield, TimeDelta.FromHours(1), "gift");
        Pass(TimeSpan.FromMinutes(119));
        Assert.Equal(1, state.BoostersController.GetUnlimitedBoosterTimeLeft(BoosterType.Shield).Minutes);
        Pass(TimeSpan.FromSeconds(61));
        Assert.Equal((2, true, false), Shield(state));
        Assert.Equal((2, true, false), Shield(Open()));

        static (int, bool, bool) Shield(GameState state)
        {
            BoostersController boosters = state.BoostersController;
            return (boosters.GetBoosterAmount(BoosterType.Shield), boosters.IsBoosterUnlocked(BoosterType.Shield),
                boosters.IsUnlimitedBoosterActive(BoosterType.Shield));
        }
    }

    /// <summary>Whoever has won everything is where the next endless level is. The shield is there from the second American level on, the lotus from the second Sunny one.</summary>
    [Theory]
    [InlineData("America", 0, false, false)]
    [InlineData("America", 1, true, false)]
    [InlineData("Sunny", 0, true, false)]
    [InlineData("Sunny", 1, true, true)]
    public void A_booster_of_an_update_is_reached_in_endless_levels_as_well(string farm, int level, bool hasShield, bool hasLotus)
    {
        EmbedGame(endlessFarms: farm);
        File.WriteAllText(PathOf("save.xml"), $"""
            <root client='35000017' version='25'><progress farm='Sunny' level='1' last_level_won='true'><endless config_farm_name='{farm}' level_index='{level}'/></progress></root>
            """);
        BoostersController boosters = Open().BoostersController;
        Assert.Equal((hasShield, hasLotus), (boosters.CanUnlockBooster(BoosterType.Shield), boosters.CanUnlockBooster(BoosterType.Zen)));
    }

    [Fact]
    public void Only_boosters_of_this_start_are_taken_into_the_level()
    {
        GameState state = Open();
        LevelController level = state.LevelController;
        state.BoostersController.AddBooster(BoosterType.Shield, 1, "gift");
        var first = new LevelId("America", 0);
        level.StartLevel(first, [new(LevelBoosterContextType.Regular, BoosterType.Shield), new(LevelBoosterContextType.Regular, BoosterType.Zen)], true);
        Assert.Equal((true, false), (level.IsBoosterActive(BoosterType.Shield), level.IsBoosterActive(BoosterType.Zen)));

        // The level's scene could not be loaded, and the player begins anew.
        level.StartLevel(first, [new(LevelBoosterContextType.Tutorial, BoosterType.Zen)], false);
        Assert.Equal((false, true), (level.IsBoosterActive(BoosterType.Shield), level.IsBoosterActive(BoosterType.Zen)));

        level.FinishLevel(win: true, score: 50);
        Assert.Equal((null, first, 0), (level.CurLevelId, level.PrevLevelId, level.ActiveLevelBoosters.Count));
        Assert.Equal(new LevelId("America", 1), state.ProgressController.NextLevelId);
    }

    [Fact]
    public void Whoever_keeps_losing_is_told_what_helps()
    {
        GameState state = Open();
        foreach (BoosterType type in new[] { BoosterType.Shield, BoosterType.Zen }) state.BoostersController.AddBooster(type, 1, "gift");
        Play(state);
        state.BoostersController.CheckUnlockBoosters();
        LevelId level = state.ProgressController.NextLevelId!;

        var advice = new List<(bool, BoosterType)>();
        for (int i = 0; i < 3; i++)
        {
            Play(state, isWon: false);
            advice.Add((state.BoosterSuggestionController.NeedShowBoosterSuggestion(level), state.BoostersController.GetRecommendedBoosterAfterLose(level)));
        }
        // The one that would help after the first loss is still locked.
        Assert.Equal([(false, BoosterType.Unknown), (true, BoosterType.Shield), (true, BoosterType.Shield)], advice);
        Assert.Equal(BoosterType.Unknown, state.BoostersController.GetRecommendedBoosterBeforeLevel(level));
        Play(state);
        Assert.Empty(state.BoosterSuggestionController.LevelLosses);
        // Now two upgrades are missing.
        Assert.Equal(BoosterType.Shield, state.BoostersController.GetRecommendedBoosterBeforeLevel(state.ProgressController.NextLevelId!, tries: 2));
    }

    [Fact]
    public void One_ad_a_day_brings_a_booster_for_the_next_level()
    {
        EmbedGame(defs: Lives + "<advertisement><ad_boosters limit_per_day='1'><ad_booster type='Shield' chance='1'/></ad_boosters></advertisement>",
            feature: "AdBooster",
            more: ("Configs/Main/AdPlacementsConfig", "<root><rewarded><placement name='InGameBooster'/></rewarded></root>"));
        GameState state = Open();
        Play(state);
        state.BoostersController.CheckUnlockBoosters();
        LevelId level = state.ProgressController.NextLevelId!;
        state.AdvertisementController.ActiveProvider = new WatchedAds();
        state.AdvertisementController.ShowAdBoosterVideo(Assert.True);
        Assert.Equal((BoosterType.Shield, false), Offer(state));

        // The game is closed in the middle of the level. The booster is gone with it, and another one comes only the next day.
        state.LevelController.StartLevel(level, [new(LevelBoosterContextType.Ad, BoosterType.Shield)], false);
        state = Open();
        state.AdvertisementController.ActiveProvider = new WatchedAds();
        Assert.Equal((BoosterType.Unknown, false), Offer(state));
        Pass(TimeSpan.FromHours(11));
        Assert.Equal((BoosterType.Unknown, false), Offer(state));
        Pass(TimeSpan.FromHours(2));
        Assert.Equal((BoosterType.Unknown, true), Offer(state));

        static (BoosterType, bool) Offer(GameState state) =>
            (state.AdvertisementController.AdBoosterType, state.AdvertisementController.CanShowAdBoosterAdvertisement);
    }
}
