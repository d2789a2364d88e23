namespace Tillory.Tests.Economy;

public sealed class AchievementTests : EconomyTest
{
    public AchievementTests() => Embed("Achievements");

    [Fact]
    public void What_is_counted_is_achieved_when_there_is_enough_of_it()
    {
        GameState state = Open();
        state.BalanceController.AddSoft(600, "test");
        Assert.False(IsCompleted(AchievementType.SoftCollected));
        state.BalanceController.AddSoft(500, "test");
        Assert.True(IsCompleted(AchievementType.SoftCollected));
        Assert.True(Open().AchievementsController.IsAchievementCompleted(AchievementType.SoftCollected));

        state = Open();
        foreach (string farm in (string[])["America", "Sunny"])
        {
            state.LevelController.StartLevel(new LevelId(farm, 0), [], false);
            EventManager.Fire(new SingleCookingPlaceFoodReady("Oil"));
            EventManager.Fire(new SingleCookingPlaceFoodReady("Bread"));
            Assert.False(IsCompleted(AchievementType.SunnyOilProduced));
        }
        EventManager.Fire(new SingleCookingPlaceFoodReady("Oil"));
        Assert.True(IsCompleted(AchievementType.SunnyOilProduced));
    }

    [Fact]
    public void Farms_are_finished_with_their_last_level_and_count_for_older_players_too()
    {
        GameState state = Open();
        Play(state);
        Play(state);
        Assert.False(IsCompleted(AchievementType.AmericaFinished));
        Play(state);
        Assert.True(IsCompleted(AchievementType.AmericaFinished));

        File.WriteAllText(PathOf("save.xml"), "<root client='35000017' version='25'><progress farm='Sunny' level='1' last_level_won='true'/></root>");
        Open();
        Assert.True(IsCompleted(AchievementType.AmericaFinished));
        Assert.True(IsCompleted(AchievementType.SunnyOilProduced));
        // There is no such farm in this game.
        Assert.False(IsCompleted(AchievementType.GreeceFinished));
        Assert.Empty(Log.Records);
    }

    [Theory]
    [InlineData(4, true, LevelIdType.Regular, false)]
    [InlineData(5, true, LevelIdType.Endless, true)]
    [InlineData(5, false, LevelIdType.Regular, false)]
    [InlineData(5, true, LevelIdType.StrikeEvent, false)]
    public void Some_wins_are_achievements(int tries, bool isWon, LevelIdType type, bool isAchieved)
    {
        Open();
        ActiveLevelBooster[] boosters = [Used(BoosterType.Shield), Used(BoosterType.Zen)];
        EventManager.Fire(new LevelFinished(new LevelId("America", 0, type), 0, boosters, tries, isWon, false, LevelLimitType.None));
        Assert.Equal((isAchieved, isWon),
            (IsCompleted(AchievementType.LevelCompletedWith5Attempts), IsCompleted(AchievementType.LevelCompletedWithAllPreLevelBoosters)));

        static ActiveLevelBooster Used(BoosterType booster) => new(LevelBoosterContextType.Regular, booster);
    }

    /// <summary>The store counts along, and gets what it missed.</summary>
    [Fact]
    public void The_store_hears_of_every_achievement()
    {
        GameState state = Open();
        state.BalanceController.AddSoft(1500, "test");
        var store = new ScriptedStore();
        PlatformAccounts.Steam = store;
        state.Reload();
        state.BalanceController.TrySubSoft(5, "test");
        Assert.Equal((5, 5), (store.Stats["spent"], store.StoredStats["spent"]));
        state.AchievementsController.SetAchievement(AchievementType.SoftCollected);
        Play(state);
        Play(state);
        Play(state);
        Assert.Equal(["rich"], store.Achievements);
        Assert.True(state.AchievementsController.CheatIsAchievementCompletedInSteam(AchievementType.SoftCollected));
        state.AchievementsController.CheatResetAchievements();
        Assert.Empty(store.Achievements);
    }

    [Fact]
    public void Without_the_feature_nothing_is_achieved()
    {
        Embed("Comics");
        GameState state = Open();
        var store = new ScriptedStore();
        PlatformAccounts.Steam = store;
        state.Reload();
        state.BalanceController.AddSoft(5000, "test");
        Assert.False(IsCompleted(AchievementType.SoftCollected));
        Assert.Empty(store.Stats);
    }

    private static bool IsCompleted(AchievementType type) => GameState.Instance.AchievementsController.IsAchievementCompleted(type);

    private static void Embed(string feature) => EmbedGame(feature: feature, more: ("Configs/Main/AchievementsConfig", """
        <root><achievements>
          <achievement type="SoftCollected" steam_id="rich" target_value="1000"/><achievement type="SunnyOilProduced" target_value="2"/>
          <achievement type="SoftSpent" steam_stat_name="spent" target_value="9"/>
          <achievement type="AmericaFinished"/><achievement type="LevelCompletedWith5Attempts"/><achievement type="LevelCompletedWithAllPreLevelBoosters"/>
        </achievements></root>
        """));
}
