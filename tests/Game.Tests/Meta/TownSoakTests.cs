namespace Tillory.Tests.Meta;

/// <summary>A full town, rebuilt and saved at random again and again while its people go about their business.</summary>
public sealed class TownSoakTests : TownTest
{
    private static readonly string[] Types = ["House", "House", "Field", "Mill", "Bakery", "Cafe", "Market", "Tree", "Bench"];

    private readonly Chance _chance = new(1);

    [Fact]
    public void HoweverTheTownIsRebuiltItsRoadsJoinWhatTheyTouch()
    {
        OpenFullTown();
        // Saving is tried elsewhere.
        using UnsaveGroup soak = GameState.Instance.BeginUnsaveGroup(saveAnyways: false);
        for (int i = 0; i < 10_000; i++)
        {
            Edit();
            Assert.Empty(FindWronglyJoined());
            if (i % 10 == 0) Live(0.5f);
        }
        Assert.Empty(Log.Records);
    }

    private void OpenFullTown()
    {
        OpenTown();
        using UnsaveGroup building = GameState.Instance.BeginUnsaveGroup(saveAnyways: true);
        for (int x = 0; x < 20; x += 4) BuildRoad([.. Enumerable.Range(-10, 21).Where(static y => y != 0).Select(y => (x, y))]);
        for (int i = 0; i < 300; i++) TryBuild(Types[_chance.Next(Types.Length)]);
    }

    private void Edit()
    {
        Grid.StartStateModifying(this);
        switch (_chance.Next(5))
        {
            case 0:
                TryBuild(Types[_chance.Next(Types.Length)]);
                break;
            case 1 when PickThing() is { } thing:
                Grid.RemovePlaced(thing);
                break;
            case 2:
                LayRoad();
                break;
            case 3:
                Grid.RemovePlacedRoads([.. Grid.PlacedStates.Values.OfType<RuntimeMetaPlacedRoadState>()
                    .Where(road => !road.IsMainRoad && _chance.Next(40) == 0).Select(static road => road.Id)]);
                break;
            default:
                if (PickThing() is { } moved) Move(moved);
                break;
        }
        Grid.FinishStateModifying();
    }

    private BaseRuntimeMetaPlacedObjectState? PickThing()
    {
        BaseRuntimeMetaPlacedObjectState[] things = [.. Grid.PlacedStates.Values.OfType<BaseRuntimeMetaPlacedObjectState>()];
        return things.Length > 0 ? things[_chance.Next(things.Length)] : null;
    }

    private GridCoords PickCell() => new(_chance.Next(-5, 21), _chance.Next(-10, 11));

    private void TryBuild(string type)
    {
        BaseRuntimeMetaPlacedObjectState thing = Grid.CreateNewPlacedObjectState(type, PickCell())!;
        thing.IsFlipped = _chance.Next(2) == 0;
        if (Grid.CheckObjectOverlap(thing)) Grid.RemovePlaced(thing);
        else Grid.OnPlacedObjectPlaced(thing);
    }

    private void Move(BaseRuntimeMetaPlacedObjectState thing)
    {
        (GridCoords cell, bool isFlipped) = (thing.Coords, thing.IsFlipped);
        Grid.OnPlacedObjectSelected(thing);
        (thing.Coords, thing.IsFlipped) = (PickCell(), _chance.Next(2) == 0);
        if (Grid.CheckObjectOverlap(thing)) (thing.Coords, thing.IsFlipped) = (cell, isFlipped);
        Grid.OnPlacedObjectPlaced(thing);
    }

    private void LayRoad()
    {
        GridCoords cell = PickCell(), shift = GridCoordsUtils.OrthogonalShifts[_chance.Next(4)];
        List<GridCoords> cells = [];
        for (int i = 0; i < 6 && !Grid.CheckCellBuildingsOverlap(cell); i++, cell += shift) cells.Add(cell);
        Grid.CreateOrUpdatePlacedRoadStates("DirtRoad", cells);
    }

    /// <summary>Compares what the town knows of its roads with what can be seen.</summary>
    private static IEnumerable<string> FindWronglyJoined()
    {
        HashSet<GridCoords> roads = [.. Grid.PlacedStates.Values.Where(static state => state.IsRoad).Select(static state => state.Coords)];
        var reached = new HashSet<GridCoords>();
        var next = new Queue<GridCoords>(Town.MainRoadInfo.Coords.Select(static cell => cell.Value));
        while (next.TryDequeue(out GridCoords cell))
        {
            if (!roads.Contains(cell) || !reached.Add(cell)) continue;
            foreach (GridCoords shift in GridCoordsUtils.OrthogonalShifts) next.Enqueue(cell + shift);
        }
        return Grid.PlacedStates.Values
            .Where(state => state.IsConnectedToMainRoad != (state is BaseRuntimeMetaPlacedObjectState thing
                ? thing.Entrances.Any(entrance => reached.Contains(state.Coords + entrance)) : reached.Contains(state.Coords))
                || (state is IMetaResourceProvider provider && Grid.CachedResourceProviders.Contains(provider) != state.IsConnectedToMainRoad))
            .Select(static state => $"{state.Type} {state.Coords}");
    }
}
