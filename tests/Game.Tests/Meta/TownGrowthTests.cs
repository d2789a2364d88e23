namespace Tillory.Tests.Meta;

/// <summary>The town grows: repairs, gifts, new land, and what the shop has.</summary>
public sealed class TownGrowthTests : TownTest
{
    private const string Ruins = """
        <object name='Barn'><coords value='0, 3'/><steps>
          <step name='Walls' unlock_level='America,1'/><step name='Roof' unlock_level='America,2'/>
        </steps></object>
        <object name='Well'><coords value='4, 3'/><steps><step name='Repair' unlock_level='America,1'/></steps></object>
        """;

    private const string OldBakery = """
        <object name='OldBakery' type='Factory' subtype='Bakery'><coords value='4, 3'/><steps><step name='Repair' unlock_level='America,0'/></steps></object>
        """;

    private const string Levels = """
        <level buildings='0'><reward buildings='2' soft='20'/><complete_reward soft='100'/></level>
        <level buildings='5'><reward buildings='6' soft='60'/><complete_reward soft='500'/></level>
        <endless_level buildings='10' buildings_interval='10'><reward buildings='4' soft='4'/><complete_reward soft='1000'/></endless_level>
        """;

    private static ProgressController Progress => GameState.Instance.ProgressController;

    [Fact]
    public void Repairs_come_up_with_the_levels_and_the_earliest_is_next()
    {
        EmbedTown(restoration: Ruins);
        OpenTown();
        Assert.False(Town.IsRestorationObjectStepUnlocked("Barn", "Walls"));
        Assert.Equal(new MetaRestorationStep("Barn", "Walls"), Town.GetNextRestorationObject());

        Win("America,0");
        Assert.True(Town.IsRestorationObjectStepUnlocked("Barn", "Walls"));
        Assert.False(Town.IsRestorationObjectStepUnlocked("Barn", 1));
        var repaired = new List<MetaRestorationStep>();
        Town.OnMetaRestorationObjectStepUnlockShown.Subscribe(this, repaired.Add);
        Town.SetRestorationObjectStepUnlockShown("Barn", "Walls");
        Town.SetRestorationObjectStepUnlockShown("Barn", "Walls");
        Assert.Equal([new MetaRestorationStep("Barn", "Walls")], repaired);
        Assert.Equal("Roof", Town.GetRestorationObjectNextNotShownStepInfo("Barn")!.Name);
        Assert.True(Town.IsNextRestorationObject("Well"));
        Assert.Equal(0, Town.ProgressBuildingsCount);

        Win("America,1");
        Town.SetRestorationObjectStepUnlockShown("Barn", "Roof");
        Assert.Equal(1, Town.ProgressBuildingsCount);
        ReopenTown();
        Assert.True(Town.IsAllRestorationObjectStepUnlocksShown("Barn"));
        Assert.Equal(1, Town.ProgressBuildingsCount);
        Town.SetRestorationObjectStepUnlockShown("Well", "Repair");
        Assert.Null(Town.GetNextRestorationObject());
        Assert.Equal(2, Town.ProgressBuildingsCount);
    }

    [Theory]
    [InlineData(0, 1, MetaProgressRewardType.None, 0, 0)]
    [InlineData(0, 2, MetaProgressRewardType.Intermediate, 20, 0)]
    [InlineData(2, 4, MetaProgressRewardType.None, 0, 0)]
    [InlineData(2, 5, MetaProgressRewardType.Complete, 100, 1)]
    [InlineData(1, 12, MetaProgressRewardType.Complete, 20 + 100 + 60 + 500, 2)]
    [InlineData(13, 24, MetaProgressRewardType.Complete, 4 + 1000 + 4, 3)]
    [InlineData(24, 23, MetaProgressRewardType.None, 0, 3)]
    public void A_town_that_has_grown_brings_gifts(int claimed, int buildings, MetaProgressRewardType next, int coins, int level)
    {
        EmbedTown(levels: Levels);
        OpenTown();
        Keep(claimed);
        Town.UpdateLastRewardClaimedProgressBuildingsCount();
        Keep(buildings);

        Assert.Equal(next, Town.GetNextMetaProgressRewardType());
        Assert.Equal(coins, Town.GetUnclaimedProgressReward()?.Soft ?? 0);
        Town.UpdateLastRewardClaimedProgressBuildingsCount();
        Assert.Equal(level, Town.CurFarmLevel);
        Assert.Null(Town.GetUnclaimedProgressReward());
    }

    /// <param name="start">With so many buildings the town's second level begins from now on, in place of 5.</param>
    /// <param name="gift">With so many it brings the gift on its way, in place of 6.</param>
    [Theory]
    [InlineData(4, 6, 4, 4, 100)]        // It comes sooner, and nobody has to build for its gift any more.
    [InlineData(3, 4, 4, 4, 100 + 60)]   // Nor for the one on its way.
    [InlineData(6, 6, 5, 6, 60)]         // It comes later, and whoever has had the gift does not get it again.
    [InlineData(8, 9, 5, 7, 70)]         // Until then the first level has one more gift on its way.
    public void Each_gift_of_the_town_comes_once_also_when_new_configs_move_it(int start, int gift, int claimed, int buildings, int coins)
    {
        EmbedTown(levels: Levels);
        OpenTown();
        Keep(claimed);
        Town.UpdateLastRewardClaimedProgressBuildingsCount();
        GameState.Instance.Save();
        EmbedTown(levels: Levels.Replace("<level buildings='5'><reward buildings='6'", $"<level buildings='{start}'><reward buildings='{gift}'")
            .Replace("<complete_reward soft='100'/>", "<reward buildings='7' soft='70'/><complete_reward soft='100'/>"));
        OpenTown();
        Keep(buildings);
        Assert.Equal(coins, Town.GetUnclaimedProgressReward()?.Soft ?? 0);
        Town.UpdateLastRewardClaimedProgressBuildingsCount();
        Assert.Null(Town.GetUnclaimedProgressReward());
    }

    [Fact]
    public void Decoration_counts_as_long_as_it_is_in_storage()
    {
        OpenTown();
        Town.StoreObject("Tree", 20);
        Keep(1);
        Assert.Equal(21, Town.ProgressBuildingsCount);
    }

    [Fact]
    public void Land_opens_when_the_town_has_grown_and_woods_never_do()
    {
        EmbedTown(SmallTown.Replace("<region id='Forest'", """
            <region id='Meadow' unlock_buildings='3'><zone><min_coords value='21, 0'/><max_coords value='22, 1'/></zone></region>
            <region id='Hill' unlock_buildings='3'><zone><min_coords value='22, 1'/><max_coords value='30, 9'/></zone></region><region id='Forest'
            """));
        OpenTown();
        var opened = new List<string>();
        Town.OnMetaRegionUnlocked.Subscribe(this, opened.Add);
        Assert.False(Town.IsCoordsUnlocked(new GridCoords(22, 1)));
        Keep(2);
        Assert.Empty(opened);
        Keep(3);
        Assert.Equal(["Meadow", "Hill"], opened);
        Assert.True(Town.IsCoordsUnlocked(new GridCoords(30, 9)));
        Assert.Equal("Meadow", Town.GetRegionInfo(new GridCoords(22, 1))!.RegionId);
        Assert.False(Town.IsCoordsUnlocked(new GridCoords(0, 15)));
        Assert.False(Town.IsCoordsUnlocked(new GridCoords(31, 9)));
    }

    [Fact]
    public void The_shop_shows_what_is_new_until_the_player_has_seen_it()
    {
        EmbedTown(SmallTown.Replace("<decor type='Tree' category='Decor'/>", """
            <decor type='Tree' category='Decor'/><decor type='Statue' category='Decor' can_buy='false'/><decor type='Lamp' category='Decor' unlock_level='America,1'/>
            """));
        OpenTown();
        var news = new List<string>();
        Town.OnMetaObjectUnlockChanged.Subscribe(this, news.Add);
        Assert.True(Town.IsObjectUnlockShown("Tree"));
        Assert.True(Town.IsObjectUnlockShown("Statue"));
        Assert.False(Town.IsObjectUnlocked("Lamp"));

        Win("America,0");
        Assert.True(Town.IsObjectUnlocked("Lamp"));
        Town.StoreObject("Statue", 1);
        Assert.False(Town.IsObjectUnlockShown("Statue"));
        Town.SetObjectShopCategoryUnlockShown(MetaObjectShopCategoryType.Decor);
        Assert.Equal(["Statue", "Lamp"], news);
        Assert.True(Town.IsObjectUnlockShown("Lamp"));
        Town.ResetObjectUnlockShown("Statue");
        Assert.False(Town.IsObjectUnlockShown("Statue"));
    }

    [Fact]
    public void More_may_be_built_in_a_town_of_a_higher_level()
    {
        EmbedTown(SmallTown.Replace("couriers='1'/></houses>",
            "couriers='1'><build_limit initial_limit='2'><increase meta_level='1' limit='3'/></build_limit></house></houses>"));
        OpenTown();
        LevelId next = Progress.NextRegularLevelId;
        Assert.Equal(0, Town.GetObjectBuildLimit("Mill", next));
        Assert.Equal(2, Town.GetObjectBuildLimit("House", next));
        Assert.Equal(1, Town.GetObjectNextBuildLimitIncreaseMetaLevel("House"));
        foreach ((int buildings, int limit) in new[] { (5, 3), (10, 999) })
        {
            Keep(buildings);
            Town.UpdateLastRewardClaimedProgressBuildingsCount();
            Assert.Equal(limit, Town.GetObjectBuildLimit("House", next));
        }
        Assert.Equal(0, Town.GetObjectBuildLimit("House", null));
    }

    [Fact]
    public void A_clip_shortens_the_work_on_a_building_and_coins_end_it()
    {
        EmbedTown(SmallTown.Replace("<decor type='Tree'", "<decor type='Tree' build_time='45m'"));
        OpenTown();
        BaseRuntimeMetaPlacedObjectState tree = Build("Tree", 0, 1);
        Town.TryAdSkipBuilding(tree.Id);
        Assert.Equal(15 * 60, tree.BuildingTimeLeft, 1f);
        Assert.Equal(1, tree.BuildingAdSkipCount);
        ReopenTown();
        tree = Find<BaseRuntimeMetaPlacedObjectState>("Tree");
        Assert.Equal(15 * 60, tree.BuildingTimeLeft, 1f);
        Assert.True(Town.CanAdSkipBuilding(tree.Id));

        // Also while the player rearranges the town, and then closes the game.
        Grid.StartStateModifying(this);
        Town.TryAdSkipBuilding(tree.Id);
        ReopenTown();
        tree = Find<BaseRuntimeMetaPlacedObjectState>("Tree");
        Assert.True(tree.IsBuildingComplete);
        tree = Build("Tree", 2, 1);
        Assert.True(Town.TrySoftSkipBuilding(tree.Id));
        Assert.False(Town.TrySoftSkipBuilding(tree.Id));
        Assert.False(Town.CanAdSkipBuilding(tree.Id));
    }

    [Fact]
    public void Whoever_sets_a_wrong_clock_right_waits_for_no_building_longer_than_for_a_new_one()
    {
        EmbedTown(SmallTown.Replace("<decor type='Tree'", "<decor type='Tree' build_time='45m'"));
        DateTime now = Clock.Now;
        Clock.Now = now.AddYears(10);
        OpenTown();
        Build("Tree", 0, 1);
        GameState.Instance.Save();
        Clock.Now = now;
        OpenTown();
        Assert.Equal(45 * 60, Find<BaseRuntimeMetaPlacedObjectState>("Tree").BuildingTimeLeft, 1f);
    }

    [Fact]
    public void An_old_bakery_is_an_achievement_when_it_is_repaired()
    {
        EmbedTown(features: "MetaCaching MetaMirror Achievements", restoration: OldBakery);
        OpenTown();
        AchievementsController achievements = GameState.Instance.AchievementsController;
        Assert.False(achievements.IsAchievementCompleted(AchievementType.MetaBakeryBuilt));
        Town.SetRestorationObjectStepUnlockShown("OldBakery", "Repair");
        Live(1.2f);
        Assert.True(achievements.IsAchievementCompleted(AchievementType.MetaBakeryBuilt));
        Keep(1);
        Assert.False(achievements.IsAchievementCompleted(AchievementType.MetaBuildingsBuilt));
        Keep(2);
        Assert.True(achievements.IsAchievementCompleted(AchievementType.MetaBuildingsBuilt));
    }

    [Fact]
    public void A_new_bakery_is_an_achievement_when_its_time_is_over()
    {
        EmbedTown(SmallTown.Replace("type='Bakery'", "type='Bakery' build_time='10s'"), features: "Achievements");
        OpenTown();
        Build("Bakery", 5, -1);
        Live(9);
        Assert.False(GameState.Instance.AchievementsController.IsAchievementCompleted(AchievementType.MetaBakeryBuilt));
        Live(3);
        Assert.True(GameState.Instance.AchievementsController.IsAchievementCompleted(AchievementType.MetaBakeryBuilt));
    }

    /// <summary>Two farms can be told apart by it: old buildings and the first roads are in every town.</summary>
    [Fact]
    public void The_player_has_built_what_was_repaired_or_bought_wherever_that_is_now()
    {
        EmbedTown(SmallTown.Replace("type='DirtRoad'/>", "type='DirtRoad'><coords value='0, 1'/></initial_road>"), restoration: OldBakery);
        OpenTown();
        Assert.Equal(0, CountBuilt());
        Town.SetRestorationObjectStepUnlockShown("OldBakery", "Repair");
        Assert.Equal(1, CountBuilt());
        BaseRuntimeMetaPlacedObjectState tree = Build("Tree", 2, 1);
        Assert.Equal(2, CountBuilt());
        Grid.RemovePlaced(tree);
        Town.StoreObject("Tree", 1);
        Assert.Equal(2, CountBuilt());

        static int CountBuilt() => FarmGlance.Read(GameState.Instance.Describe())!.Built;
    }

    /// <summary>Else the player is asked which of two farms to play, after an evening at another machine.</summary>
    [Fact]
    public void What_comes_by_itself_makes_no_other_farm()
    {
        EmbedTown(features: "PaidUpgrades", restoration: OldBakery);
        OpenTown();
        Build("Bakery", 8, 1);
        Assert.True(GameState.Instance.UpgradesDeliveryController.TryStartDelivery("America", "Oven", level: 1, price: 0));
        string mark = ReadMark();
        Clock.Now += TimeSpan.FromHours(1);
        ReopenTown();
        Assert.Equal(["Oven"], GameState.Instance.UpgradesDeliveryController.CompleteFinishedDeliveries());
        Assert.Equal(mark, ReadMark());
        Build("Bakery", 8, 4);
        Assert.NotEqual(mark, ReadMark());
    }

    private static string ReadMark() => FarmGlance.Read(GameState.Instance.Describe())!.Mark;

    private static void Win(string level) => Progress.FinishLevel(LevelId.FromString(level), score: 1, won: true);

    /// <summary>The town has so many buildings, all of them in storage.</summary>
    private static void Keep(int buildings)
    {
        int missing = buildings - Town.GetStoredObjectAmount("House");
        if (missing > 0) Town.StoreObject("House", missing);
        if (missing < 0) Town.TryGetFromStore("House", -missing);
        Town.UpdateProgressBuildingsCount();
    }
}
