namespace Tillory.Tests.Config;

public sealed class FarmTests : GameTest
{
    [Fact]
    public void Levels_are_counted_over_all_farms_that_can_be_played()
    {
        FarmController farms = StartWithFarms(("Hill", 3), ("Lake", 0), ("Beach", 2)).FarmController;
        Assert.Equal("Couldn't load farm configs for farm 'Lake', has FarmConfig: 'True', has FarmLevelsConfig: 'False'", Assert.Single(Log.Records).Text);
        Assert.Equal((1, 2, -1), (farms.GetFarmOrder("Beach"), farms.GetFarmInfoByName("Beach")!.Index, farms.GetFarmOrder("Lake")));

        LevelId[] levels = [new("Hill", 0), new("Hill", 1), new("Hill", 2), new("Beach", 0), new("Beach", 1)];
        Assert.Equal(levels[1..], levels[..^1].Select(farms.FindNextLevel));
        Assert.Equal(Enumerable.Range(0, 5), levels.Select(static level => level.GlobalIndex));
        Assert.Equal(levels, Enumerable.Range(0, 5).Select(farms.FindLevelByGlobalIndex));
        Assert.Equal((levels[0], levels[^1], null, null),
            (farms.FirstLevel, farms.GetLastLevelId(), farms.FindNextLevel(levels[^1]), farms.FindLevelByGlobalIndex(5)));
        Assert.Equal([false, false, false, false, true], levels.Select(farms.IsLastLevel));
        Assert.True(farms.IsLevelIdLess(levels[2], levels[3]) && farms.IsLevelIdLess(levels[0], levels[1]) && !farms.IsLevelIdLess(levels[1], levels[1]));
        Assert.Equal([true, false, false], new LevelId[] { new("Beach", 1), new("Beach", 2), new("Lake", 0) }.Select(farms.IsValidLevelId));
    }

    [Fact]
    public void Whoever_asks_for_what_there_is_not_gets_an_empty_answer_and_a_line_in_the_log()
    {
        FarmController farms = StartWithFarms(("Hill", 3)).FarmController;
        LevelId gone = new("Lake", 0), tooFar = new("Hill", 3);
        Assert.Equal((-1, -1, -1), (gone.GlobalIndex, new LevelId().GlobalIndex, new LevelId("Hill", 0, LevelIdType.Endless).GlobalIndex));
        Assert.Equal(3, Log.Records.Count);
        Assert.True(farms.GetLevelInfoById(gone) == null && farms.GetLevelInfoById(tooFar) == null
            && farms.GetVisitors("Lake") == null && farms.GetFoodInfo("Hill", "cake") == null);
        Assert.True(farms.GetUpgradeInfo("Hill", "Oven") == null
            && !farms.TryGetUpgradeLevelInfo("Hill", "bread", 2, out _) && farms.GetFarmConfigByOrder(-1) == null);
        Assert.Equal(10, Log.Records.Count);
        Assert.False(farms.TryGetFoodInfo("Hill", "cake", out _) || farms.TryGetUpgradeInfo("Hill", "Oven", out _) || farms.TryGetFarmInfoByIndex(1) != null);
        Assert.Equal(10, Log.Records.Count);

        Embed();
        farms = Start().FarmController;
        Assert.Equal((null, false, false), (farms.FirstFarm, farms.FirstLevel.IsValid, farms.GetLastLevelId().IsValid));
    }

    [Theory]
    [InlineData("FarmsConfig.xml")]
    [InlineData("FarmConfig_Hill.xml")]
    [InlineData("FarmLevelsConfig_Hill.xml")]
    public void A_servers_config_without_a_farm_gives_way_to_the_games_own(string file)
    {
        StartWithFarms(("Hill", 3));
        FarmController farms = StartWithDownloaded((file, "<root/>")).FarmController;
        Assert.Equal(2, farms.GetLastLevelId().LevelIndex);
        Assert.True(farms.TryGetFoodInfo("Hill", "bread", out _));
    }

    [Fact]
    public void A_refresh_brings_todays_foods_and_nobody_stays_in_a_level_that_is_gone()
    {
        GameState state = StartWithFarms(("Hill", 2));
        state.ProgressController.FinishLevel(new LevelId("Hill", 0), 9, won: true);
        Assert.True(state.FarmController.TryGetFoodInfo("Hill", "bread", out FoodInfo? bread) && !state.FarmController.TryGetFoodInfo("Hill", "toast", out _));
        Assert.True(state.FarmController.TryGetFoodInfosByCookingItem("wheat", "Hill", out List<FoodInfo> foods));
        Assert.Equal([bread], foods);

        Context.FarmContext.Instance.ConfigsLoader.UnloadAllConfigs();
        EmbedFarms("toast", ("Hill", 1));
        Tillory.Engine.Assets.Open(Tillory.Engine.AppPaths.Data);
        state.TryRefreshConfigs();
        Assert.True(state.FarmController.TryGetFoodInfo("Hill", "toast", out _) && !state.FarmController.TryGetFoodInfo("Hill", "bread", out _));
        Assert.Equal(new LevelId("Hill", 0), state.ProgressController.NextLevelId);
    }

    [Theory]
    // Cooking times and prices level by level; the machine's level; how far it has come.
    [InlineData("10 10 8 8 6", "1 1 1 1 1", 0, 0)]
    [InlineData("10 10 8 8 6", "1 1 1 1 1", 1, 0)]
    [InlineData("10 10 8 8 6", "1 1 1 1 1", 2, 1)]
    [InlineData("10 10 8 8 6", "1 1 1 1 1", 4, 2)]
    [InlineData("10 12 11", "5 7 6", 2, 1)]
    [InlineData("10 12 11", "5 5 5", 2, 2)]
    [InlineData("10", "5", 0, 0)]
    [InlineData("", "", 0, -1)]
    public void A_machines_quality_is_what_gets_better(string times, string prices, int level, int quality)
    {
        IEnumerable<string> levels = times.Split(' ', StringSplitOptions.RemoveEmptyEntries)
            .Zip(prices.Split(' '), static (time, price) => $"<level time='{time}s' food_price='{price}' places='{price}'/>");
        UpgradeInfo upgrade = ReadConfig<FarmConfig>($"<farm><upgrades><upgrade><levels>{string.Concat(levels)}</levels></upgrade></upgrades></farm>").Info.Upgrades[0];
        Assert.Equal(quality, MachineUpgradeHelper.GetQualityLevel(upgrade, level));
        Assert.Equal(upgrade.Levels.Count > 1, MachineUpgradeHelper.TryGetMachineLevels(upgrade, level, out _, out int places));
        Assert.Equal(upgrade.Levels.Count > 1 ? upgrade.Levels[level].Places : -1, places);
    }

    [Theory]
    [InlineData("America,3", "America", 3)]
    [InlineData(" (Old Mill ,3 )", "Old Mill ", 3)]
    [InlineData("America,,3", "America", 3)]
    [InlineData("America", null, 0)]
    [InlineData("America,x", null, 0)]
    [InlineData("(America,3,Regular)", null, 0)]
    public void A_level_is_written_as_farm_and_place(string text, string? farm, int index)
    {
        Assert.Equal(farm == null ? null : new LevelId(farm, index), LevelId.FromString(text));
        Assert.Equal(farm == null ? [$"Can't parse LevelId from string '{text.Trim('(', ')')}'"] : [], Log.Records.Select(static record => record.Text));
    }

    [Fact]
    public void What_a_file_leaves_out_has_a_sensible_meaning()
    {
        List<LevelInfo> levels = ReadConfig<FarmLevelsConfig>("<levels><level timer='true' time='1m 30s'/><!-- --><level><orders><order><food name='milk'/></order></orders></level></levels>").Levels;
        Assert.Equal([(0, LevelType.Time, 90f), (1, LevelType.Visitors, 0f)], levels.Select(static level => (level.Index, level.Type, level.Time.Sec)));
        Assert.Equal("{ milk }", new LevelOrder(levels[1].Orders[0]).ToString());

        List<StrikeEventEventInfo> events = ReadConfig<StrikeEventConfig>("<event><common unlock_level='America,4'/></event><event><common unlock_level='America'/></event>").EventInfos;
        Assert.Equal([new LevelId("America", 4), null], events.Select(static info => info.CommonInfo.UnlockLevel));
        Assert.Single(Log.Records);
        Assert.Equal(DateTime.MaxValue, ReadConfig<EndlessConfig>("<common suns_per_level='3'/>").CommonInfo.EventEndDate);
    }

    /// <summary>Each level of a farm shows the one after it, and the last one the farm after that.</summary>
    [Theory]
    [InlineData(0, SceneType.MainMenu, "hill upgrades, hill icon, lake icon")]
    [InlineData(0, SceneType.Farm, "hill upgrades, hill icon, lake icon")]
    [InlineData(1, SceneType.MainMenu, "hill upgrades, hill icon, lake icon")]
    [InlineData(1, SceneType.Farm, "hill upgrades, lake upgrades, hill icon, lake icon, beach icon")]
    [InlineData(2, SceneType.Farm, "lake upgrades, beach upgrades, lake icon, beach icon, nofarm icon")]
    [InlineData(3, SceneType.Farm, "beach upgrades, beach icon, nofarm icon")]
    [InlineData(3, SceneType.StrikeEvent, "beach upgrades")]
    public void A_scene_brings_the_pictures_of_the_farms_that_it_shows(int wonLevels, SceneType scene, string pictures)
    {
        GameState state = StartWithFarms(("Hill", 2), ("Lake", 1), ("Beach", 1));
        for (int i = 0; i < wonLevels; i++) state.ProgressController.FinishLevel(state.ProgressController.NextRegularLevelId, score: 1, won: true);
        (IBundlesLoader<BundleTag> loader, LateBundles bundles) = LateBundles.Create();
        state.SpriteSetupController.OnSceneLoad(new SceneName(scene, "Next"), loader);
        Assert.Equal(pictures,
            string.Join(", ",
                bundles.Requests.Select(static request => request.Bundle).Where(static bundle => bundle.StartsWith("farm_", StringComparison.Ordinal))
            .Select(static bundle => bundle["farm_".Length..].Replace("_upgrades_spritesetup", " upgrades").Replace("_iconsetup_spritesetup", " icon"))));
    }

    [Fact]
    public void A_recipe_is_for_its_own_food_unless_it_says_otherwise()
    {
        var dish = new DishInfo { BaseFood = "bread", Additives = [new AdditiveInfo { Name = "cheese" }] };
        DishInfo copy = dish.Clone();
        copy.Additives[0].AddConditions[0].DependentFoodName = "cake";
        Assert.Equal([(AdditiveAddConditionType.BaseFoodNameEquals, "bread"),
            (AdditiveAddConditionType.BaseFoodStageEquals, ""), (AdditiveAddConditionType.ThisAdditiveNotPresent, "")],
            dish.Additives[0].AddConditions.Select(static condition => (condition.Type, condition.DependentFoodName)));
    }

    [Fact]
    public void Cells_that_touch_are_neighbours()
    {
        GridCoords[] cells = [new(2, 1), new(0, 1), new(1, 2), new(1, 0), new(1, 1), new(2, 2), new(3, 1), GridCoords.Empty];
        Assert.Equal([true, true, true, true, false, false, false, false], cells.Select(static cell => GridCoords.IsNeighbours(new GridCoords(1, 1), cell)));
    }

    private static GameState StartWithFarms(params (string Name, int Levels)[] farms)
    {
        EmbedFarms("bread", farms);
        return Start();
    }

    private static void EmbedFarms(string food, params (string Name, int Levels)[] farms) => Embed(
    [
        ("Configs/Locales/LocaleConfig_English", "<root><text name='Play' text='Play'/></root>"),
        ("Configs/Main/FarmsConfig", $"<root><farms>{string.Concat(farms.Select(static farm => $"<farm name='{farm.Name}'/>"))}</farms></root>"),
        .. farms.Select(farm => ($"Configs/Balance/FarmConfig_{farm.Name}", $"""
            <root><farm name='{farm.Name}'>
              <upgrades><upgrade name='bread'><levels><level/><level/></levels></upgrade></upgrades>
              <foods><food name='{food}' cooking_item='wheat'/></foods>
            </farm></root>
            """)),
        .. farms.Where(static farm => farm.Levels > 0).Select(static farm =>
            ($"Configs/Balance/FarmLevelsConfig_{farm.Name}", $"<root><levels>{string.Concat(Enumerable.Repeat("<level/>", farm.Levels))}</levels></root>")),
    ]);
}
