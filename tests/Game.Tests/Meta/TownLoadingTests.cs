namespace Tillory.Tests.Meta;

public sealed class TownLoadingTests : TownTest
{
    private const string OldBuildings = """
        <object name='Barn'><coords value='2, 5'/><steps><step name='Walls' unlock_level='America,0'/></steps></object>
        <object name='OldBakery' type='Factory' subtype='Bakery' flip='true'>
          <coords value='5, 1'/><steps><step name='Repair' unlock_level='America,1'/></steps>
        </object>
        """;

    private const string Repaired = "<restoration_objects><name name='OldBakery'><step name='Repair' unlock_shown='true'/></name></restoration_objects>";

    [Theory]
    [InlineData("", "")]
    [InlineData("<placed_roads><road id='a' type='Cobbles' x='3' y='0'/></placed_roads>", "")] // the main road is paved
    [InlineData("<placed_roads><road id='a' type='Cobbles' x='3' y='1'/><road id='b' type='DirtRoad' x='3' y='1'/></placed_roads>", "Cobbles (3,1)",
        "RuntimeMetaGridState.TryFixDuplicateRoads: duplicate roads detected at '(3,1)'")]
    [InlineData("<placed_decors><decor id='a' type='Tree' x='3' y='1'/><decor id='a' type='Bench' x='5' y='1'/></placed_decors>", "Tree (3,1)",
        "RuntimeMetaGridState.Load: more than one thing has the id 'a'. Only the first stays")]
    public void A_saved_town_is_put_right(string saved, string town, string? error = null)
    {
        OpenTown(saved);
        Assert.Equal(town, Describe());
        Assert.Equal(error == null ? [] : [error], Log.Records.Select(static record => record.Text));
        Assert.Equal(10, Town.MainRoadInfo.Coords.Count(static cell => Grid.IsConnectedRoad(cell.Value)));
        ReopenTown();
        Assert.Equal(town, Describe());
    }

    [Fact]
    public void What_stands_on_the_main_road_goes_to_storage()
    {
        OpenTown("""
            <placed_markets><market id='a' type='Market' x='3' y='-1'><order coins='30'/></market></placed_markets>
            <placed_decors><decor id='b' type='Bench' x='7' y='-1' flip='true'/><decor id='c' type='Tree' x='8' y='1'/></placed_decors>
            """);
        Assert.Equal("Tree (8,1)", Describe());
        Assert.Equal((1, 1, 330), (Town.GetStoredObjectAmount("Market"), Town.GetStoredObjectAmount("Bench"), GameState.Instance.BalanceController.Soft));
        ReopenTown();
        Assert.Equal((1, 330), (Town.GetStoredObjectAmount("Market"), GameState.Instance.BalanceController.Soft));
        Assert.Empty(Log.Records);
    }

    [Theory]
    [InlineData("", "DirtRoad (4,1), Barn (2,5), Bakery (5,1) flipped")] // a new town
    [InlineData("<placed_decors><decor id='a' type='Tree' x='5' y='2'/><decor id='b' type='Tree' x='6' y='2'/></placed_decors>",
        "Tree (6,2), DirtRoad (4,1), Barn (2,5), Bakery (5,1) flipped", 1)]
    [InlineData("<placed_factories><factory id='OldBakery' type='Bakery' x='1' y='1'/></placed_factories>",
        "DirtRoad (4,1), Barn (2,5), Bakery (5,1) flipped")]
    [InlineData($"<placed_factories><factory id='OldBakery' type='Bakery' x='1' y='1'/></placed_factories>{Repaired}",
        "Bakery (1,1), DirtRoad (4,1), Barn (2,5)")]
    [InlineData($"<placed_decors><decor id='b' type='Tree' x='6' y='2'/></placed_decors>{Repaired}",
        "Tree (6,2), DirtRoad (4,1), Barn (2,5)")] // the player has put it away
    public void Old_buildings_wait_for_repair_whatever_was_saved(string saved, string town, int storedTrees = 0)
    {
        EmbedTown(SmallTown.Replace("<initial_road type='DirtRoad'/>", "<initial_road type='DirtRoad'><coords value='4, 1'/></initial_road>"), OldBuildings);
        OpenTown(saved);
        Assert.Equal((town, storedTrees), (Describe(), Town.GetStoredObjectAmount("Tree")));
        Grid.RemovePlaced(Find<RuntimeMetaPlacedRoadState>("DirtRoad"));
        ReopenTown();
        Assert.Equal(town.Replace("DirtRoad (4,1), ", ""), Describe());
        Assert.Empty(Log.Records);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Of_old_buildings_that_are_taken_back_only_the_repaired_ones_stay(bool isGameOpen)
    {
        const string Shed = "<object name='Shed' type='House' subtype='House'><coords value='1, 1'/><steps><step name='Repair'/></steps></object>";
        EmbedTown(restoration: OldBuildings + Shed);
        OpenTown(Repaired + "<placed_factories><factory id='OldBakery' type='Bakery' x='5' y='1'/></placed_factories>");
        Assert.Contains("House (1,1)", Describe());
        if (isGameOpen) RefreshTown();
        else EmbedTown();
        ReopenTown();
        Assert.Equal("Bakery (5,1)", Describe());
    }

    [Fact]
    public void What_the_configs_forget_comes_back_with_them()
    {
        OpenTown();
        Build("House", 1, 1);
        Build("Tree", 4, 1);
        EmbedTown(SmallTown.Replace("house type='House'", "house type='Hut'"));
        ReopenTown();
        Assert.Equal("Tree (4,1)", Describe());
        Assert.Equal(["'House' can't stand in the town: there is no config of its kind or no template for it"],
            Log.Records.Select(static record => record.Text));
        Build("Tree", 1, 1);
        EmbedTown();
        ReopenTown();
        Assert.Equal(("House (1,1), Tree (4,1)", 1), (Describe(), Town.GetStoredObjectAmount("Tree")));
    }

    [Theory]
    [InlineData("type='true' mode='1' owner_id='mill' dst_id='bakery' resource_type='Flour' resource_amount='1' x='4'", null)]
    [InlineData("type='true' mode='1' dst_id='bakery' resource_type='Flour' resource_amount='1' x='4'", null)]
    [InlineData("type='true' mode='1' owner_id='mill' dst_id='bakery' resource_type='Flour' x='4'",
        "Transferring delivering character's 'c' resource 'Flour' amount '0' is invalid")]
    [InlineData("mode='1' owner_id='house' x='4'", "Transferring character 'c' has no destination id")]
    [InlineData("mode='1' owner_id='house' dst_id='gone' x='4'", "Transferring character's 'c' destination 'gone' is not registered")]
    [InlineData("mode='2' owner_id='gone' x='4'", "Returning character's 'c' owner 'gone' is not registered")]
    [InlineData("mode='3' owner_id='house' dst_id='market' x='5'", "Waiting in queue character's 'c' not registered in destination 'market' queue")]
    [InlineData("mode='3' owner_id='house' dst_id='house' x='5'", "Waiting in queue character's 'c' destination 'house' is not IMetaResourceProvider")]
    [InlineData("mode='5' owner_id='house' x='4' y='7'", "Cafe character 'c' has no destination id")]
    [InlineData("mode='2' owner_id='house' x='4' y='7'", "RuntimeMetaGridState.TryAddActiveCharacter: character 'c' is not on a road nor in a cafe")]
    [InlineData("mode='2' owner_id='house' x='4' y='4'", "RuntimeMetaGridState.TryAddActiveCharacter: character 'c' is on a non-main road")]
    [InlineData("mode='6' x='4'", "RuntimeMetaGridState.TryAddActiveCharacter: character 'c' is dead")]
    public void Only_those_who_still_fit_come_back(string character, string? fault)
    {
        OpenTown($"""
            <active_characters><active_character id='c' {character}/></active_characters>
            <placed_houses><house id='house' type='House' x='1' y='1'/></placed_houses>
            <placed_factories><factory id='mill' type='Mill' x='3' y='-1'/><factory id='bakery' type='Bakery' x='5' y='-1'/></placed_factories>
            <placed_markets><market id='market' type='Market' x='5' y='1'/></placed_markets>
            <placed_roads><road id='far' type='DirtRoad' x='4' y='4'/></placed_roads>
            """);
        Assert.Equal(fault == null ? [] : [fault], Log.Records.Select(static record => record.Text));
        Assert.Equal(fault == null, Grid.ActiveCharacterStates.ContainsKey("c"));
    }
}
