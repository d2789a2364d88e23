namespace Tillory.Tests.Economy;

public sealed class ProgressTests : EconomyTest
{
    private const string AllIsWon = "all is won";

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

    /// <summary>Each day has its farms, with so many levels, and what the player does there. On the last one they only look where they go on.</summary>
    [Theory]
    // What comes later leads on behind the last level that was won. Nobody is led back.
    [InlineData("America 3 won 3; America 5", "America,3")]
    [InlineData("America 3 won 5; America 3 Sunny 2", "Sunny,0")]
    [InlineData("America 3 Sunny 2 won 4; America 5 Sunny 2", "Sunny,1")]
    // In place of a level that is gone, the player plays the last one before it, and goes on from there.
    [InlineData("America 5 Sunny 2 won 4; America 3 Sunny 2", "America,2")]
    [InlineData("America 5 Sunny 2 won 4; America 3 Sunny 2 won 1", "Sunny,0")]
    [InlineData("America 5 won 4; America 3 won 1", AllIsWon)]
    // When it comes back, it is still the next one.
    [InlineData("America 5 won 4; America 3 lost 1; America 5", "America,4")]
    [InlineData("America 5 won 4; America 3 won 1; America 5", "America,4")]
    [InlineData("America 5 won 4 lost 1; America 3 won 3; America 4; America 5", "America,4")]
    [InlineData("America 3 Sunny 2 Beach 2 won 5; America 3 won 1; America 3 Sunny 2 Beach 2", "Beach,0")]
    // What was won stays won.
    [InlineData("America 5 won 5; America 3 won 1; America 5", AllIsWon)]
    [InlineData("America 5 won 5; America 3 won 1; America 6", "America,5")]
    public void Farms_and_levels_may_come_and_go(string story, string next)
    {
        GameState? state = null;
        foreach (string day in story.Split("; "))
        {
            (string Name, int Count)[] entries = [.. day.Split(' ').Chunk(2).Select(static entry => (entry[0], int.Parse(entry[1])))];
            Publish([.. entries.Where(static entry => char.IsUpper(entry.Name[0]))]);
            state = Open();
            foreach ((string result, int times) in entries.Where(static entry => char.IsLower(entry.Name[0])))
                for (int i = 0; i < times; i++) Play(state, isWon: result == "won");
        }
        ProgressController progress = state!.ProgressController;
        Assert.Equal(next, progress.IsLastRegularLevelWon ? AllIsWon : $"{progress.NextLevelId!.FarmName},{progress.NextLevelId.LevelIndex}");
        Assert.True(state.FarmController.IsValidLevelId(progress.NextRegularLevelId));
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
        Publish(("A", 1), ("B", 1), ("C", 1), ("D", 1));
        EndlessProgressControllerImpl endless = Open().ProgressController.EndlessProgressControllerImpl;
        Assert.Equal(["ABDC", "DBCA", "DABC", "DACB"], Enumerable.Range(0, 4).Select(round => string.Concat(endless.GetFarmsPermutation(round))));
    }

    /// <summary>The game has these farms, with so many levels, and no others.</summary>
    private static void Publish(params (string Name, int Levels)[] farms) => EmbedGame(endlessFarms: string.Join(' ', farms.Select(static farm => farm.Name)), more:
    [
        ("Configs/Main/FarmsConfig", $"<root><farms>{string.Concat(farms.Select(static farm => $"<farm name='{farm.Name}'/>"))}</farms></root>"),
        .. farms.Select(static farm => ($"Configs/Balance/FarmConfig_{farm.Name}", $"<root><farm name='{farm.Name}'><foods><food name='milk'/></foods></farm></root>")),
        .. farms.Select(static farm => ($"Configs/Balance/FarmLevelsConfig_{farm.Name}",
            $"<root><levels>{string.Concat(Enumerable.Repeat("<level/>", farm.Levels))}</levels></root>")),
    ]);
}
