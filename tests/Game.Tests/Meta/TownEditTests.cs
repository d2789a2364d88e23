namespace Tillory.Tests.Meta;

public sealed class TownEditTests : TownTest
{
    [Theory]
    [InlineData(2, 2, true)]
    [InlineData(2, 3, true)]
    [InlineData(3, 2, false)]
    [InlineData(2, 4, false)]
    [InlineData(3, 0, true)] // a road
    [InlineData(3, 11, true)] // the forest
    public void A_cell_is_built_on_once(int x, int y, bool isBlocked)
    {
        OpenTown();
        BaseRuntimeMetaPlacedObjectState bench = Build("Bench", 2, 2, isFlipped: true);
        var cell = new GridCoords(x, y);
        Assert.Equal(isBlocked, Grid.CheckCellOverlap(cell));
        Assert.Equal(isBlocked && y != 0, Grid.CheckCellBuildingsOverlap(cell));
        Assert.Equal(isBlocked && y != 2 && y != 3, Grid.CheckCellOverlap(cell, bench.Id));
    }

    [Theory]
    [InlineData(2, 2, true, false)] // where it stands
    [InlineData(4, 1, true, false)]
    [InlineData(4, 1, false, true)] // over the tree
    [InlineData(4, -1, true, true)] // over the road
    [InlineData(4, 10, true, true)] // into the forest
    public void A_thing_needs_room_for_all_its_cells(int x, int y, bool isFlipped, bool isBlocked)
    {
        OpenTown();
        Build("Tree", 5, 1);
        BaseRuntimeMetaPlacedObjectState bench = Build("Bench", 2, 2, isFlipped: true);
        Grid.OnPlacedObjectSelected(bench);
        (bench.Coords, bench.IsFlipped) = (new GridCoords(x, y), isFlipped);
        Assert.Equal(isBlocked, Grid.CheckObjectOverlap(bench));
    }

    [Theory]
    [InlineData(true, "Bench (5,5) flipped, Cobbles (3,1)")]
    [InlineData(false, "Tree (1,1), Bench (2,2), DirtRoad (3,1)")]
    public void Until_an_edit_is_over_the_town_is_saved_as_it_was_before(bool isOver, string saved)
    {
        OpenTown();
        Build("Tree", 1, 1);
        BaseRuntimeMetaPlacedObjectState bench = Build("Bench", 2, 2);
        BuildRoad((3, 1));
        Grid.StartStateModifying(this);
        Grid.OnPlacedObjectSelected(bench);
        (bench.Coords, bench.IsFlipped) = (new GridCoords(5, 5), true);
        Grid.OnPlacedObjectPlaced(bench);
        Grid.RemovePlaced(Find<RuntimeMetaPlacedDecorState>("Tree"));
        // The first cell is of the main road, which stays as it is.
        Grid.CreateOrUpdatePlacedRoadStates("Cobbles", [new GridCoords(3, 0), new GridCoords(3, 1)]);
        if (isOver) Grid.FinishStateModifying();
        else GameState.Instance.Save();
        Assert.Equal(!isOver, Grid.IsUnstable);
        OpenTown();
        Assert.Equal(saved, Describe());
        Assert.Equal(10, Town.MainRoadInfo.Coords.Count(static cell => Grid.IsConnectedRoad(cell.Value)));
        Assert.Empty(Log.Records);
    }

    [Fact]
    public void What_is_not_there_can_not_be_removed()
    {
        OpenTown();
        BaseRuntimeMetaPlacedObjectState tree = Build("Tree", 1, 1);
        int removals = 0;
        Grid.OnPlacedStatesRemoved.Subscribe(null, () => removals++);
        Grid.RemovePlaced(tree);
        Grid.RemovePlaced(tree);
        Grid.OnPlacedObjectPlaced(tree);
        Assert.Equal((1, false, ""), (removals, tree.IsConnectedToGrid, Describe()));
        Assert.Equal([$"RuntimeMetaGridState.RemovePlaced: id '{tree.Id}' that we're trying to remove isn't registered in PlacedStates"],
            Log.Records.Select(static record => record.Text));
        Assert.Null(Grid.CreateNewPlacedObjectState("MainRoad", new GridCoords(1, 1)));
        Assert.False(Grid.IsUnstable);
    }
}
