namespace Tillory.Balance;

/// <summary>
/// Somebody who cares for the town between levels: repairs what comes next, has a market, collects coins, takes gifts, and moves a bench now and then.
/// Upgrades of the kitchens are paid first.
/// </summary>
internal sealed class TownPlayer(GameState state, Chance chance)
{
    /// <summary>Nobody carries a house through the whole town.</summary>
    private const int PlacesToChoose = 12;

    private static IReadOnlyDictionary<string, MetaFootprint>? s_footprints;
    private readonly MetaController _town = state.MetaController;

    /// <summary>Coins that came from the town.</summary>
    public int Collected { get; private set; }

    private RuntimeMetaGridState Grid => _town.RuntimeMetaGridState!;

    /// <summary>Puts the town of a saved game together, with somebody who cares for it.</summary>
    public static TownPlayer MoveIn(GameState state, Chance chance)
    {
        foreach (string feature in (string[])[FeatureNames.Meta, FeatureNames.MetaPathfindingCaching, FeatureNames.MetaMirrorNewPaths])
            state.DefsController.SetFeatureOverride(feature, true);
        state.MetaController.Chance = new Chance((ulong)chance.Next(int.MaxValue));
        s_footprints ??= Assets.LoadBundle("metaprefabssetup")!.Load<MetaTemplatesSetup>("MetaPrefabsSetup")!.ReadFootprints();
        if (state.MetaController.RuntimeMetaGridState == null) state.MetaController.CreateRuntimeState(s_footprints);
        return new TownPlayer(state, chance);
    }

    /// <summary>What happens between two levels.</summary>
    public void Visit()
    {
        Collect();
        Build();
    }

    /// <summary>Fetches what waits in the town.</summary>
    public void Collect()
    {
        int before = state.BalanceController.Soft;
        foreach (BaseRuntimeMetaPlacedEntityState placed in Grid.PlacedStates.Values)
            if (placed is IMetaOrderProvider { OrderLogic: { StoredCoins: > 0 } coins }) coins.ApplyStoredCoins();
        if (_town.GetUnclaimedProgressReward() is { } gift) new CommonRewardProcessor(state).ApplyReward(gift, "meta_reward");
        _town.UpdateLastRewardClaimedProgressBuildingsCount();
        Collected += state.BalanceController.Soft - before;
    }

    /// <summary>Answers what was repaired; null when nothing was.</summary>
    public MetaRestorationStep? Build()
    {
        MetaRestorationStep? repaired = TryRepair();
        if (repaired == null && _town.IsShopUnlocked) TryBuildMarket();
        if (chance.Next(10) == 0) Rearrange();
        return repaired;
    }

    public MetaRestorationStep? TryRepair()
    {
        if (_town.GetNextRestorationObject() is not { } next || !_town.IsRestorationObjectStepUnlocked(next.ObjectName, next.StepName)) return null;
        MetaObjectPriceInfo price = _town.GetRestorationObjectStepInfo(next.ObjectName, next.StepName)!.PriceInfo;
        if (!MetaObjectPriceHelper.TryBuy(price, state.BalanceController, state.CollectiblesController, "meta")) return null;
        _town.SetRestorationObjectStepUnlockShown(next.ObjectName, next.StepName);
        return next;
    }

    /// <summary>Whether there is land for it beside a road.</summary>
    public bool HasRoomFor(string type) => FindPlaces(Create(type)).Length > 0;

    /// <summary>Buys one and puts it beside a road. False when it is too dear, or there is no room for it.</summary>
    public bool TryBuild(string type)
    {
        BaseRuntimeMetaPlacedObjectState thing = Create(type);
        GridCoords[] places = FindPlaces(thing);
        if (places.Length == 0
            || !MetaObjectPriceHelper.TryBuy(_town.GetObjectPriceInfo(type)!, state.BalanceController, state.CollectiblesController, "meta"))
        {
            return false;
        }
        using UnsaveGroup edit = state.BeginUnsaveGroup(saveAnyways: false);
        PutDown(thing, places[chance.Next(places.Length)]);
        _town.UpdateProgressBuildingsCount();
        return true;
    }

    /// <summary>The first one is new; the old one comes up much later.</summary>
    private void TryBuildMarket()
    {
        if (!Grid.PlacedStates.Values.Any(static placed => placed is RuntimeMetaPlacedMarketState { IsRestorationObject: false })) TryBuild("AlphaMarket");
    }

    private BaseRuntimeMetaPlacedObjectState Create(string type) => Grid.CreateNewPlacedObjectState(type, _town.MainRoadInfo.Coords[0].Value)!;

    private void Rearrange()
    {
        BaseRuntimeMetaProductionState[] movable = [.. Grid.PlacedStates.Values.OfType<BaseRuntimeMetaProductionState>()
            .Where(static placed => placed.IsRestorationComplete)];
        if (movable.Length == 0) return;
        BaseRuntimeMetaProductionState chosen = movable[chance.Next(movable.Length)];
        GridCoords old = chosen.Coords;
        Grid.OnPlacedObjectSelected(chosen);
        GridCoords[] places = FindPlaces(chosen);
        PutDown(chosen, places.Length > 0 ? places[chance.Next(places.Length)] : old);
    }

    /// <summary>The nearest free land beside a road.</summary>
    private GridCoords[] FindPlaces(BaseRuntimeMetaPlacedObjectState thing)
    {
        GridCoords old = thing.Coords;
        return [.. FreeCells().Where(cell => IsGood(thing, cell))
            .OrderBy(cell => Math.Abs(cell.X - old.X) + Math.Abs(cell.Y - old.Y)).Take(PlacesToChoose)];
    }

    private void PutDown(BaseRuntimeMetaPlacedObjectState thing, GridCoords place)
    {
        thing.Coords = place;
        Grid.OnPlacedObjectPlaced(thing);
        Grid.FinishStateModifying();
    }

    private bool IsGood(BaseRuntimeMetaPlacedObjectState thing, GridCoords cell)
    {
        thing.Coords = cell;
        return !Grid.CheckObjectOverlap(thing) && thing.Entrances.Any(entrance => Grid.IsConnectedRoad(cell + entrance));
    }

    private IEnumerable<GridCoords> FreeCells() =>
        from region in _town.RegionInfos
        where _town.IsRegionUnlocked(region.RegionId)
        from zone in region.ZoneInfos
        from x in Enumerable.Range(zone.MinCoords.Value.X, zone.MaxCoords.Value.X - zone.MinCoords.Value.X + 1)
        from y in Enumerable.Range(zone.MinCoords.Value.Y, zone.MaxCoords.Value.Y - zone.MinCoords.Value.Y + 1)
        let cell = new GridCoords(x, y)
        where !Grid.CheckCellOverlap(cell)
        select cell;
}
