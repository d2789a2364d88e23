/*
 * Puts a crowded town through long runs of random edits and saves, and checks it after each one.
 * The first test compares the roads, paths, drawing order and characters of the edited grid with
 * answers worked out afresh from what stands in it. The second saves at an awkward moment, reopens
 * the town and expects the same audit as before. Both start with OpenFullTown and change the town
 * through Edit, which needs StartStateModifying before it. The generator, the depth order and its
 * spots are shared by the helpers and carry over from one step to the next.
 */
namespace Tillory.Tests.Meta;

/// <summary>A full town, rebuilt and saved at random again and again while its people go about their business.</summary>
public sealed class TownSoakTests : TownTest
{
    private static readonly string[] Types = ["House", "House", "House", "Field", "Mill", "Bakery", "Cafe", "Market", "Tree", "Bench"];

    /// <summary>
    /// Each random pick of the helpers draws from this one generator, so a draw added or removed
    /// anywhere shifts those that follow.
    /// </summary>
    private readonly Chance _chance = new(1);
    private readonly DepthOrder _depth = new();
    /// <summary>
    /// Pairs each thing with its spot in _depth. The two must change together, or a spot would
    /// linger in the order for a thing that is gone.
    /// </summary>
    private readonly Dictionary<BaseRuntimeMetaPlacedObjectState, DepthSpot> _spots = [];

    [Fact]
    public void However_the_town_is_rebuilt_it_is_like_a_new_one()
    {
        OpenFullTown();
        // How edits are saved is tried below.
        using UnsaveGroup soak = GameState.Instance.BeginUnsaveGroup(saveAnyways: false);
        for (int i = 0; i < 1000 * Soak.Times; i++)
        {
            Grid.StartStateModifying(this);
            Edit();
            Grid.FinishStateModifying();
            Assert.Empty(FindWronglyJoined());
            // Both picks may give the same thing, which IsWayOpen accepts at once.
            Assert.True(IsWayOpen(PickThing(), PickThing()));
            Assert.Empty(FindWronglyHidden());
            Live(0.5f);
            Assert.Empty(TownAudit.FindLost(Grid));
        }
        Assert.Empty(Log.Records);
    }

    [Fact]
    public void Whatever_the_moment_a_saved_town_goes_on_as_it_was()
    {
        OpenFullTown();
        for (int i = 0; i < 100 * Soak.Times; i++)
        {
            // The upper bound is exclusive, so the town lives for 0.1 to 29.9 seconds and the save
            // falls at an uneven point of its work.
            Live(_chance.Next(1, 300) / 10f);
            // Each way of saving returns the audit that the reopened town has to match. The
            // comparison comes straight after OpenTown, before another frame can change anything.
            TownAudit saved = _chance.Next(3) switch
            {
                0 => Save(),
                1 => SaveInTheMiddleOfAStep(),
                _ => SaveInTheMiddleOfAnEdit(),
            };
            OpenTown();
            Assert.Equal(saved, TownAudit.Of(Grid));
            Assert.Empty(TownAudit.FindLost(Grid));
            Assert.Empty(Log.Records);
        }
    }

    private static TownAudit Save()
    {
        GameState.Instance.Save();
        return TownAudit.Of(Grid);
    }

    /// <summary>Somebody who hears of the step wants to save before it is over.</summary>
    private TownAudit SaveInTheMiddleOfAStep()
    {
        // Set from inside a step, by the first character that comes or goes. The audit is taken
        // once Live has returned, so a save asked for halfway through a step is expected to hold
        // the finished step.
        bool isSaved = false;
        void OnSomebodyMoved(RuntimeMetaActiveCharacterState character)
        {
            isSaved = true;
            GameState.Instance.Save();
        }
        Grid.OnActiveCharacterStateAdded.Subscribe(this, OnSomebodyMoved);
        Grid.OnActiveCharacterStateRemoved.Subscribe(this, OnSomebodyMoved);
        // Waits at most 1000 frames, which is 100 seconds of town time. If nobody comes or goes by
        // then, a plain save takes its place.
        for (int i = 0; i < 1000 && !isSaved; i++) Live(0.1f);
        return isSaved ? TownAudit.Of(Grid) : Save();
    }

    /// <summary>The player quits in the middle of an edit. The town is as before, but for the coins that were collected meanwhile.</summary>
    private TownAudit SaveInTheMiddleOfAnEdit()
    {
        // Taken before the edit, since the save must show nothing of it. FinishStateModifying is
        // left out on purpose: the edit is still open when the game is saved, and the caller then
        // opens the town again.
        TownAudit before = TownAudit.Of(Grid);
        Grid.StartStateModifying(this);
        Edit();
        foreach (IMetaOrderProvider shop in Grid.PlacedStates.Values.OfType<IMetaOrderProvider>())
            if (_chance.Next(4) == 0) shop.OrderLogic?.ApplyStoredCoins();
        GameState.Instance.Save();
        return before;
    }

    private void OpenFullTown()
    {
        // Makes the town busier than SmallTown: people walk four times as fast, wishes take 3
        // seconds instead of 10, and the house, field, mill and bakery have three couriers each.
        // Replace does nothing when its text isn't found, so a new spelling in SmallTown must be
        // followed here.
        EmbedTown(SmallTown.Replace("coins_calc_coef='0.5'", "coins_calc_coef='0'").Replace("quest_generate_time='10s'", "quest_generate_time='3s'")
            .Replace("npc_speed='1'", "npc_speed='4'").Replace("couriers='1'", "couriers='3'"),
            wishes: "<resource name='Bread' order_weight='1'/><resource name='Toast' order_weight='2'/>");
        OpenTown();
        using UnsaveGroup building = GameState.Instance.BeginUnsaveGroup(saveAnyways: true);
        // Carries the main road, which ends at x = 9, on to x = 19.
        BuildRoad([.. Enumerable.Range(10, 10).Select(static x => (x, 0))]);
        // Crosses it at x = 0, 4, 8, 12 and 16 with 20 cells each. Row 0 is left out because a
        // road lies there already. With the 20 cells of the long road this makes 120.
        for (int x = 0; x < 20; x += 4) BuildRoad([.. Enumerable.Range(-10, 21).Where(static y => y != 0).Select(y => (x, y))]);
        // Many of the 300 tries hit something that stands already and leave nothing behind.
        for (int i = 0; i < 300; i++) TryBuild(PickType());
        Grid.FinishStateModifying();
    }

    /// <summary>The town stays about as full as it is.</summary>
    private void Edit()
    {
        int roads = Grid.PlacedStates.Values.Count(static state => state.IsRoad), things = Grid.PlacedStates.Count - roads;
        // A guarded case comes before its plain twin, so 0 removes one thing above 90 and
        // otherwise tries to build five, while 1 thins the roads above 150 and otherwise adds to
        // them. The remaining two of four draws move something.
        switch (_chance.Next(4))
        {
            case 0 when things > 90:
                Grid.RemovePlaced(PickThing());
                break;
            case 0:
                for (int i = 0; i < 5; i++) TryBuild(PickType());
                break;
            case 1 when roads > 150:
                RemoveRoads();
                break;
            case 1:
                LayRoad();
                break;
            default:
                Move(PickThing());
                break;
        }
    }

    /// <summary>
    /// Takes about one in thirty of the side roads: with 151 cells, 10 of them main road, that is
    /// four or five. The gaps cut off whatever lies behind them, which is what FindWronglyJoined
    /// needs to see.
    /// </summary>
    private void RemoveRoads() => Grid.RemovePlacedRoads([.. Grid.PlacedStates.Values.OfType<RuntimeMetaPlacedRoadState>()
        .Where(road => !road.IsMainRoad && _chance.Next(30) == 0).Select(static road => road.Id)]);

    private string PickType() => Types[_chance.Next(Types.Length)];

    /// <summary>
    /// Upper bounds are exclusive, so x runs from -5 to 20 and y from -10 to 10, just the Village
    /// region of SmallTown.
    /// </summary>
    private GridCoords PickCell() => new(_chance.Next(-5, 21), _chance.Next(-10, 11));

    private BaseRuntimeMetaPlacedObjectState PickThing()
    {
        BaseRuntimeMetaPlacedObjectState[] things = [.. Grid.PlacedStates.Values.OfType<BaseRuntimeMetaPlacedObjectState>()];
        return things[_chance.Next(things.Length)];
    }

    private void TryBuild(string type)
    {
        // The new state has to be settled one way or the other: placed, or removed again if it
        // overlaps. The flip is set before the check, so that the check judges the thing as it
        // would stand.
        BaseRuntimeMetaPlacedObjectState thing = Grid.CreateNewPlacedObjectState(type, PickCell())!;
        thing.IsFlipped = _chance.Next(2) == 0;
        if (Grid.CheckObjectOverlap(thing)) Grid.RemovePlaced(thing);
        else Grid.OnPlacedObjectPlaced(thing);
    }

    private void Move(BaseRuntimeMetaPlacedObjectState thing)
    {
        (GridCoords cell, bool isFlipped) = (thing.Coords, thing.IsFlipped);
        // The thing is lifted before its cell changes. If the new cell is taken it goes back to
        // the old cell and flip, so it is put down again in either case.
        Grid.OnPlacedObjectSelected(thing);
        (thing.Coords, thing.IsFlipped) = (PickCell(), _chance.Next(2) == 0);
        if (Grid.CheckObjectOverlap(thing)) (thing.Coords, thing.IsFlipped) = (cell, isFlipped);
        Grid.OnPlacedObjectPlaced(thing);
    }

    /// <summary>From any road on, as far as there is room.</summary>
    private void LayRoad()
    {
        RuntimeMetaPlacedRoadState[] roads = [.. Grid.PlacedStates.Values.OfType<RuntimeMetaPlacedRoadState>()];
        GridCoords cell = roads[_chance.Next(roads.Length)].Coords, shift = GridCoordsUtils.OrthogonalShifts[_chance.Next(4)];
        List<GridCoords> cells = [];
        // Starts on the chosen road cell itself and goes up to five cells further in one
        // direction, stopping before the first building.
        for (int i = 0; i < 6 && !Grid.CheckCellBuildingsOverlap(cell); i++, cell += shift) cells.Add(cell);
        Grid.CreateOrUpdatePlacedRoadStates("DirtRoad", cells);
    }

    /// <summary>Compares what the town knows of its roads with what can be seen.</summary>
    private static IEnumerable<string> FindWronglyJoined()
    {
        HashSet<GridCoords> roads = [.. Grid.PlacedStates.Values.Where(static state => state.IsRoad).Select(static state => state.Coords)];
        var reached = new HashSet<GridCoords>();
        // A flood fill from the main road finds each road cell that hangs together with it,
        // without asking the grid's own bookkeeping.
        var next = new Queue<GridCoords>(Town.MainRoadInfo.Coords.Select(static cell => cell.Value));
        while (next.TryDequeue(out GridCoords cell))
        {
            // Neighbours are queued unchecked and sorted out here. Add returns false for a cell
            // seen before, which is what brings the loop to an end.
            if (!roads.Contains(cell) || !reached.Add(cell)) continue;
            foreach (GridCoords shift in GridCoordsUtils.OrthogonalShifts) next.Enqueue(cell + shift);
        }
        foreach (BaseRuntimeMetaPlacedEntityState state in Grid.PlacedStates.Values)
        {
            // Entrances are relative to the thing: one at 5, 1 with the entrance 0, -1 is joined
            // if the road cell 5, 0 was reached.
            bool isJoined = state.IsRoad ? reached.Contains(state.Coords) : state.Entrances.Any(entrance => reached.Contains(state.Coords + entrance));
            if (state.IsConnectedToMainRoad != isJoined) yield return $"{state.Type} {state.Coords}";
            if (state is IMetaResourceProvider shop && Grid.CachedResourceProviders.Contains(shop) != isJoined) yield return $"shop {state.Coords}";
        }
    }

    /// <summary>People can walk from one thing to another when a road leads to both, and step on nothing but road.</summary>
    private static bool IsWayOpen(BaseRuntimeMetaPlacedObjectState from, BaseRuntimeMetaPlacedObjectState to)
    {
        if (from == to) return true;
        // Finding no way is right just when at least one of the two is cut off from the main road.
        if (Grid.GetPath(from.Id, to.Id) is not { } way) return !from.IsConnectedToMainRoad || !to.IsConnectedToMainRoad;
        // Zip pairs each cell with the next, so a gap or a diagonal step fails. The last cell must
        // be an entrance of the target and the first one of the start, except that a way of two
        // cells is let off the latter.
        return way.Count > 1 && way.All(Grid.IsConnectedRoad) && way.Zip(way.Skip(1), GridCoords.IsNeighbours).All(static isStep => isStep)
            && to.Entrances.Contains(way[^1] - to.Coords) && (way.Count == 2 || from.Entrances.Contains(way[0] - from.Coords));
    }

    /// <summary>Compares the order in which the town is drawn, changed with each edit, with that of a town built anew.</summary>
    private List<string> FindWronglyHidden()
    {
        BaseRuntimeMetaPlacedObjectState[] things = [.. Grid.PlacedStates.Values.OfType<BaseRuntimeMetaPlacedObjectState>()];
        foreach ((BaseRuntimeMetaPlacedObjectState thing, DepthSpot spot) in _spots)
        {
            // Forgets things that are gone or have moved. Those that moved get a new spot below. A
            // Dictionary allows removal while it is enumerated, but adding here would throw.
            if (Grid.PlacedStates.ContainsKey(thing.Id) && spot.Area == AreaOf(thing)) continue;
            _depth.Remove(spot);
            _spots.Remove(thing);
        }
        foreach (BaseRuntimeMetaPlacedObjectState thing in things)
            if (!_spots.ContainsKey(thing)) _spots[thing] = _depth.Add(AreaOf(thing), height: 2, reserve: 1);
        _depth.Update();
        var anew = new DepthOrder();
        DepthSpot[] spots = [.. things.Select(thing => anew.Add(AreaOf(thing), height: 2, reserve: 1))];
        anew.Update();
        // Spots and things come from the same array, so the index i joins them. A thing is
        // reported when its place in the long-lived order differs from its place in the fresh one.
        return [.. things.Where((thing, i) => spots[i].PositionOrder != _spots[thing].PositionOrder).Select(static thing => $"{thing.Type} {thing.Coords}")];
    }

    private static GridBoundingBox AreaOf(BaseRuntimeMetaPlacedObjectState thing) => thing.Area.BoundingBox + thing.Coords;
}
