namespace Tillory.Gallery;

/// <summary>One building of the town in all its states, beside a road: as a ruin, as a site, idle, at work, turned, and far from the road.</summary>
public sealed class BuildingShow : GalleryTown, IUpdate
{
    private RuntimeMetaPlacedFactoryState? _working;

    /// <summary>Counts the houses, workshops and markets of the configs. The next page shows this one.</summary>
    public static int Number { get; set; }

    /// <summary>Shows at the workshop at work how far it is, and what it has stored.</summary>
    public required Template Line { get; init; }

    /// <summary>Shows at the field at work how far each of its lines is.</summary>
    public required Template FieldLines { get; init; }

    /// <summary>The one at work always has all it needs, and nobody takes long to fetch what it has made.</summary>
    public void Update()
    {
        if (_working == null) return;
        foreach ((string goods, RuntimeMetaProductionInternalStorage storage) in _working.InputInternalStorages)
            if (storage.IsEmpty) _working.Put(goods, storage.MaxAmount);
        foreach (RuntimeMetaFactoryProductionLineState line in _working.ProductionLineStates)
            if (line is { IsProducing: false, OutputInternalStorage: { FreePlaces: 0 } full }) full.Take(line.ProducingResourceType, full.ResourceAmount);
    }

    protected override void OnStarted()
    {
        base.OnStarted();
        if (_working == null) return;
        PlaceableMetaObject thing = Town.BuildManager.IdToPlacedObject[_working.Id];
        Template lines = _working.ProductionLineStates.Count > 1 ? FieldLines : Line;
        lines.Create<MetaFactoryView>(thing.Node)!.Init(thing, Town);
    }

    protected override void Build(RuntimeMetaGridState grid)
    {
        string type = PickType();
        BaseRuntimeMetaPlacedObjectState[] old = [.. grid.PlacedStates.Values.OfType<BaseRuntimeMetaPlacedObjectState>()];
        BaseRuntimeMetaPlacedObjectState? ruin = old.FirstOrDefault(state => state.Type == type);
        foreach (BaseRuntimeMetaPlacedObjectState state in old)
            if (state != ruin) grid.RemovePlaced(state);
        GridCoords far = grid.GetFootprint(type).GetArea(isFlipped: false).BoundingBox.Top;
        int besideRoad = -1 - far.Y;
        if (ruin != null)
        {
            grid.OnPlacedObjectSelected(ruin);
            Put(grid, ruin, 3, 1);
        }
        Put(grid, grid.CreateNewPlacedObjectState(type, default)!, 3, besideRoad);
        Finish(grid, type, 8, besideRoad);
        _working = Finish(grid, type, 14, besideRoad) as RuntimeMetaPlacedFactoryState;
        Finish(grid, type, 10, 1, isFlipped: true);
        Finish(grid, type, 15, 3);
        grid.FinishStateModifying();
    }

    private static string PickType()
    {
        PurchasableMetaObjectInfo[] infos = [.. Model.HouseInfos, .. Model.FactoryInfos, .. Model.MarketInfos];
        Number = (Number + infos.Length) % infos.Length;
        return infos[Number].Type;
    }

    private static BaseRuntimeMetaPlacedObjectState Finish(RuntimeMetaGridState grid, string type, int x, int y, bool isFlipped = false)
    {
        BaseRuntimeMetaPlacedObjectState state = grid.CreateNewPlacedObjectState(type, default)!;
        state.TryFinishBuilding();
        state.IsFlipped = isFlipped;
        Put(grid, state, x, y);
        return state;
    }

    private static void Put(RuntimeMetaGridState grid, BaseRuntimeMetaPlacedObjectState state, int x, int y)
    {
        state.Coords = new GridCoords(x, y);
        grid.OnPlacedObjectPlaced(state);
    }
}
