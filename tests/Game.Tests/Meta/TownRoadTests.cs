namespace Tillory.Tests.Meta;

/// <summary>A bench stands at 2, 3 and 3, 3; between it and the main road a tree at 3, 1.</summary>
public sealed class TownRoadTests : TownTest
{
    [Theory]
    [InlineData("2,1 2,2", true)]
    [InlineData("2,2 2,1", true)]
    [InlineData("2,2 3,2", false)] // does not reach the main road
    [InlineData("2,1 1,2 1,3", false)] // corner to corner
    [InlineData("4,1 4,2", false)] // past the corner of the bench
    [InlineData("3,2", false)] // from the tree on
    [InlineData("4,1 4,2 4,3", true)]
    public void Only_a_road_from_side_to_side_joins(string roads, bool isConnected)
    {
        OpenTown();
        var bench = Build("Bench", 2, 3);
        Build("Tree", 3, 1);
        BuildRoad(Cells(roads));
        Assert.Equal(isConnected, bench.IsConnectedToMainRoad);
        Assert.True(Find<RuntimeMetaPlacedDecorState>("Tree").IsConnectedToMainRoad);
        Assert.Empty(Log.Records);
    }

    [Fact]
    public void What_is_lifted_or_loses_its_road_is_told_once()
    {
        OpenTown();
        var bench = Build("Bench", 2, 3);
        List<bool> told = [];
        bench.OnIsConnectedToMainRoadChanged.Subscribe(null, told.Add);
        BuildRoad((2, 1), (2, 2), (5, 1));
        Assert.Equal([true], told);
        Grid.OnPlacedObjectSelected(bench);
        Assert.Equal([true, false], told);
        bench.Coords = new GridCoords(4, 2);
        Grid.OnPlacedObjectPlaced(bench);
        Assert.Equal([true, false, true], told);
        Grid.RemovePlacedRoads([Grid.GetPlacedRoadState(new GridCoords(5, 1))!.Id, Grid.GetPlacedRoadState(new GridCoords(2, 1))!.Id]);
        Assert.Equal([true, false, true, false], told);
        Assert.False(Grid.IsConnectedRoad(new GridCoords(2, 2)));
    }

    [Theory]
    [InlineData("Tree 1,1", "Tree 4,1", "1,0 2,0 3,0 4,0")]
    [InlineData("Bench 1,1", "Bench 5,1", "2,0 3,0 4,0 5,0")] // nobody walks along the front
    [InlineData("Tree 3,1", "Bench 3,-1", "3,0 4,0")] // opposite: one step to the side
    [InlineData("Tree 3,1", "Tree 3,-1", "4,0 3,0")]
    [InlineData("Bench 1,1", "Bench 2,-1", "2,0 3,0")]
    [InlineData("Tree 2,1", "Tree 3,1", "2,0 3,0")] // side by side
    [InlineData("Tree 2,1", "Tree 2,4", null)]
    public void People_walk_from_door_to_door_over_roads_only(string from, string to, string? path)
    {
        foreach (string features in new[] { "MetaCaching MetaMirror", "MetaCaching", "MetaMirror" })
        {
            EmbedTown(features: features);
            OpenTown("<placed_roads><road id='far' type='DirtRoad' x='2' y='3'/></placed_roads>");
            (string start, string finish) = (Build(from).Id, Build(to).Id);
            for (int i = 0; i < 2; i++)
            {
                Assert.Equal(path, Grid.GetPath(start, finish) is { } cells ? string.Join(' ', cells.Select(static cell => $"{cell.X},{cell.Y}")) : null);
                Assert.Equal(path == null ? RuntimeMetaGridState.NoPath : path.Split(' ').Length, Grid.GetPathSize(start, finish));
            }
            Assert.Equal(path == null, Grid.GetPath(finish, start) == null);
        }
        Assert.Empty(Log.Records);
    }

    [Fact]
    public void A_known_way_changes_with_the_town()
    {
        OpenTown();
        BaseRuntimeMetaPlacedObjectState from = Build("Tree", 1, 1), to = Build("Tree", 5, 1);
        Grid.RemovePlacedRoads([Grid.GetPlacedRoadState(new GridCoords(3, 0))!.Id]);
        Assert.Null(Grid.GetPath(from.Id, to.Id));
        BuildRoad((2, -1), (3, -1), (4, -1));
        Assert.Equal(7, Grid.GetPathSize(from.Id, to.Id));
        BuildRoad((3, 0));
        Assert.Equal(5, Grid.GetPathSize(from.Id, to.Id));
        Grid.OnPlacedObjectSelected(to);
        Assert.Null(Grid.GetPath(from.Id, to.Id));
        to.Coords = new GridCoords(8, 1);
        Grid.OnPlacedObjectPlaced(to);
        Assert.Equal(8, Grid.GetPathSize(from.Id, to.Id));
    }

    private static BaseRuntimeMetaPlacedObjectState Build(string thing)
    {
        (int x, int y) = Cells(thing.Split(' ')[1])[0];
        return Build(thing.Split(' ')[0], x, y);
    }

    private static (int X, int Y)[] Cells(string text) =>
        [.. text.Split(' ').Select(static cell => cell.Split(',')).Select(static cell => (int.Parse(cell[0]), int.Parse(cell[1])))];
}
