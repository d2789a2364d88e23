namespace Tillory.Tests.Economy;

public sealed class ProgressTests : EconomyTest
{
    [Fact]
    public void A_won_level_brings_the_next_and_after_the_last_one_it_never_ends()
    {
        GameState state = Open();
        int endlessStarts = 0;
        var levels = new List<LevelId>();
        state.ProgressController.OnEndlessStarted.Subscribe(this, () => endlessStarts++);
        state.ProgressController.OnNextLevelChanged.Subscribe(this, levels.Add);

        Play(state, isWon: false);
        Assert.Equal((new LevelId("America", 0), 1), (state.ProgressController.NextLevelId, state.ProgressController.TotalLevelTries));
        Assert.Empty(levels);
        for (int i = 0; i < 9; i++) Play(state);

        Assert.Equal(["(America,1,Regular)", "(America,2,Regular)", "(Sunny,0,Regular)", "(Sunny,1,Regular)"],
            levels.Take(4).Select(level => level.ToString()));
        // Both endless farms were played, and one of them comes round again.
        Assert.Equal([0, 1, 0, 1, 0], levels.Skip(4).Select(level => level.IsEndless ? level.LevelIndex : -1));
        Assert.Equal(2, levels.Skip(4).Take(4).Select(level => level.FarmName).Distinct().Count());
        Assert.Equal((1, 10, new LevelId("Sunny", 1)), (endlessStarts, state.ProgressController.TotalLevelTries, state.ProgressController.NextRegularLevelId));
        Assert.Empty(Log.Records);

        ProgressController later = Open().ProgressController;
        Assert.Equal((levels[^1], 10, 4, 2), (later.NextLevelId, later.TotalLevelTries, later.EndlessTotalLevelIndex, later.EndlessTotalFarmIndex));
    }

    [Fact]
    public void An_update_with_new_levels_brings_the_player_back_to_them()
    {
        File.WriteAllText(PathOf("save.xml"), """
            <root client='35000017' version='25'><progress farm='America' level='2' last_level_won='true'><endless config_farm_name='Sunny' total_level_index='7'/></progress></root>
            """);
        ProgressController progress = Open().ProgressController;
        Assert.Equal((false, new LevelId("Sunny", 0), 0), (progress.IsLastRegularLevelWon, progress.NextLevelId, progress.EndlessTotalLevelIndex));
    }

    [Theory]
    // The levels that the player has played, whether everything is won, and where the player goes on.
    [InlineData("", false, "America", 0)]
    [InlineData("<farm name='America' progress='0,9,1|1,9,1|'/>", false, "America", 1)]
    [InlineData("<farm name='America' progress='1,9,1|79,9,1|'/><farm name='Beach' progress='30,9,1|'/>", false, "America", 2)]
    [InlineData("<farm name='America' progress='2,9,1|'/>", true, "Sunny", 0)]
    public void A_farm_that_is_no_longer_there_holds_nobody_up(string played, bool isOver, string farm, int level)
    {
        File.WriteAllText(PathOf("save.xml"),
            $"<root client='35000017' version='25'><progress farm='Beach' level='31' last_level_won='{isOver}'>{played}</progress></root>");
        GameState state = Open();
        Assert.Equal((false, new LevelId(farm, level)), (state.ProgressController.IsLastRegularLevelWon, state.ProgressController.NextLevelId));
        Assert.True(state.Save());
        Assert.Equal(!isOver, File.ReadAllText(PathOf("save.xml")).Contains("farm=\"Beach\" level=\"31\""));
        Play(state);
        Assert.Equal(state.ProgressController.NextLevelId, Open().ProgressController.NextLevelId);
    }

    [Theory]
    // A player on the second level of the farm "Sunny". The farms of today, and where the player goes on.
    [InlineData("Sunny", "Sunny", 1)]
    [InlineData("America", "America", 0)]
    [InlineData("Beach America", "America", 0)] // There is no kitchen on the beach.
    public void When_the_endless_farms_change_the_player_stays_if_the_farm_does(string farms, string farm, int level)
    {
        EmbedGame(endlessFarms: farms);
        File.WriteAllText(PathOf("save.xml"), """
            <root client='35000017' version='25'><progress farm='Sunny' level='1' last_level_won='true'>
              <endless config_farm_name='Sunny' level_index='1' permutation_index='4' permutation_farm_index='1'><saved_farms saved_farm='America'/><saved_farms saved_farm='Sunny'/></endless>
            </progress></root>
            """);
        Assert.Equal(new LevelId(farm, level, LevelIdType.Endless), Open().ProgressController.NextLevelId);
    }

    [Fact]
    public void The_cat_does_not_change_its_mind_when_the_game_is_started_anew()
    {
        EmbedGame(endlessFarms: "Sunny");
        GameState state = Open();
        Assert.True(state.FarmCatController.NextLevelHasCat);
        for (int i = 0; i < 5; i++) Play(state);
        Assert.Single(Enumerable.Range(0, 20).Select(_ => Open().FarmCatController.NextLevelHasCat).Distinct());
    }

    [Fact]
    public void A_saved_seed_gives_the_same_orders_forever()
    {
        string[] farms = ["A", "B", "C", "D"];
        EmbedGame(endlessFarms: string.Join(' ', farms), more:
        [
            ("Configs/Main/FarmsConfig", $"<root><farms>{string.Concat(farms.Select(static farm => $"<farm name='{farm}'/>"))}</farms></root>"),
            .. farms.Select(static farm => ($"Configs/Balance/FarmConfig_{farm}", $"<root><farm name='{farm}'><foods><food name='milk'/></foods></farm></root>")),
            .. farms.Select(static farm => ($"Configs/Balance/FarmLevelsConfig_{farm}", "<root><levels><level/></levels></root>")),
        ]);
        EndlessProgressControllerImpl endless = Open().ProgressController.EndlessProgressControllerImpl;
        Assert.Equal(["ABDC", "DBCA", "DABC", "DACB"], Enumerable.Range(0, 4).Select(round => string.Concat(endless.GetFarmsPermutation(round))));
    }
}
