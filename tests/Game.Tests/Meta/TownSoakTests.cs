namespace Tillory.Tests.Meta;

/// <summary>A full town, rebuilt and saved at random again and again while its people go about their business.</summary>
public sealed class TownSoakTests : TownTest
{
    private static readonly string[] Types = ["House", "House", "House", "Field", "Mill", "Bakery", "Cafe", "Market", "Tree", "Bench"];

    private readonly Chance _chance = new(1);

    [Fact]
    public void HoweverTheTownIsRebuiltItsRoadsJoinWhatTheyTouch()
    {
        OpenFullTown();
        // How edits are saved is tried below.
        using UnsaveGroup soak = GameState.Instance.BeginUnsaveGroup(saveAnyways: false);
        for (int i = 0; i < 1000; i++)
        {
            Grid.StartStateModifying(this);
            Edit();
            Grid.FinishStateModifying();
            Assert.Empty(FindWronglyJoined());
            if (i % 10 == 0) Live(0.5f);
            Assert.Empty(TownAudit.FindLost(Grid));
        }
        Assert.Empty(Log.Records);
    }

    [Fact]
    public void WhateverTheMomentASavedTownGoesOnAsItWas()
    {
        OpenFullTown();
        for (int i = 0; i < 100; i++)
        {
            Live(_chance.Next(1, 50) / 10f);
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
        bool isSaved = false;
        void OnSomebodyMoved(RuntimeMetaActiveCharacterState character)
        {
            isSaved = true;
            GameState.Instance.Save();
        }
        Grid.OnActiveCharacterStateAdded.Subscribe(this, OnSomebodyMoved);
        Grid.OnActiveCharacterStateRemoved.Subscribe(this, OnSomebodyMoved);
        for (int i = 0; i < 1000 && !isSaved; i++) Live(0.1f);
        return isSaved ? TownAudit.Of(Grid) : Save();
    }

    /// <summary>The player quits in the middle of an edit. The town is as before, but for the coins that were collected meanwhile.</summary>
    private TownAudit SaveInTheMiddleOfAnEdit()
    {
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
        EmbedTown(SmallTown.Replace("coins_calc_coef='0.5'", "coins_calc_coef='0'"),
            wishes: "<resource name='Bread' order_weight='2'/><resource name='Toast' order_weight='1'/>");
        OpenTown();
        using UnsaveGroup building = GameState.Instance.BeginUnsaveGroup(saveAnyways: true);
        for (int x = 0; x < 20; x += 4) BuildRoad([.. Enumerable.Range(-10, 21).Where(static y => y != 0).Select(y => (x, y))]);
        for (int i = 0; i < 300; i++) TryBuild(PickType());
        Grid.FinishStateModifying();
    }

    private void Edit()
    {
        switch (_chance.Next(5))
        {
            case 0:
                TryBuild(PickType());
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
    }

    private string PickType() => Types[_chance.Next(Types.Length)];

    private GridCoords PickCell() => new(_chance.Next(-5, 21), _chance.Next(-10, 11));

    private BaseRuntimeMetaPlacedObjectState? PickThing()
    {
        BaseRuntimeMetaPlacedObjectState[] things = [.. Grid.PlacedStates.Values.OfType<BaseRuntimeMetaPlacedObjectState>()];
        return things.Length > 0 ? things[_chance.Next(things.Length)] : null;
    }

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
        foreach (BaseRuntimeMetaPlacedEntityState state in Grid.PlacedStates.Values)
        {
            bool isJoined = state.IsRoad ? reached.Contains(state.Coords) : state.Entrances.Any(entrance => reached.Contains(state.Coords + entrance));
            if (state.IsConnectedToMainRoad != isJoined) yield return $"{state.Type} {state.Coords}";
            if (state is IMetaResourceProvider shop && Grid.CachedResourceProviders.Contains(shop) != isJoined) yield return $"shop {state.Coords}";
        }
    }
}
