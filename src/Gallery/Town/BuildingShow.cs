namespace Tillory.Gallery;

/// <summary>Every building of the town in a row: as a ruin, as a site, idle, at work, without a road, and turned.</summary>
public sealed class BuildingShow : Component, IUpdate
{
    private static readonly GridCoords First = new(100, 100), NextState = new(4, -4), NextType = new(-5, -5);

    private readonly List<RuntimeMetaPlacedFactoryState> _working = [];

    public required MetaCommonComponents Town { get; init; }
    public required MetaTemplatesSetup Templates { get; init; }

    private static MetaController Model => GameState.Instance.MetaController;

    /// <summary>The town itself stands still: these have all they need, and nobody takes anything away.</summary>
    public void Update()
    {
        foreach (RuntimeMetaPlacedFactoryState factory in _working) Work(factory, Time.Delta * MetaController.MetaGameplaySpeed);
    }

    protected override void OnStarted()
    {
        GameState state = TrialGame.Open();
        state.DefsController.SetFeatureOverride(FeatureNames.Meta, true);
        Model.Reset();
        Model.CreateRuntimeState(Templates.ReadFootprints());
        RuntimeMetaGridState grid = Model.RuntimeMetaGridState!;
        grid.Pause();
        GridCoords row = First;
        foreach (PurchasableMetaObjectInfo info in (IEnumerable<PurchasableMetaObjectInfo>)[.. Model.HouseInfos, .. Model.FactoryInfos, .. Model.MarketInfos])
        {
            Place(grid, info.Type, row);
            row += NextType;
        }
        grid.FinishStateModifying();
        Town.Open(state, grid, Templates, new ClosedWindows());
    }

    protected override void OnDestroyed()
    {
        MetaController.MetaGameplaySpeed = 1;
        if (GameState.SafeInstance is not { } state) return;
        Model.Reset();
        state.DefsController.TryRemoveFeatureOverride(FeatureNames.Meta);
    }

    private static void Work(RuntimeMetaPlacedFactoryState factory, float seconds)
    {
        foreach ((string goods, RuntimeMetaProductionInternalStorage storage) in factory.InputInternalStorages)
            if (storage.IsEmpty) factory.Put(goods, storage.MaxAmount);
        foreach (RuntimeMetaFactoryProductionLineState line in factory.ProductionLineStates)
        {
            RuntimeMetaProductionInternalStorage output = line.OutputInternalStorage;
            if (output.FreePlaces == 0 && !line.IsProducing) output.Take(line.ProducingResourceType, output.ResourceAmount);
            line.ProductionTick(seconds);
        }
    }

    private void Place(RuntimeMetaGridState grid, string type, GridCoords cell)
    {
        if (grid.PlacedStates.Values.OfType<BaseRuntimeMetaPlacedObjectState>().FirstOrDefault(state => state.Type == type) is { } ruin) ruin.Coords = cell;
        Build(grid, type, cell += NextState);
        Build(grid, type, cell += NextState).TryFinishBuilding();
        BaseRuntimeMetaPlacedObjectState working = Build(grid, type, cell += NextState);
        working.TryFinishBuilding();
        if (working is RuntimeMetaPlacedFactoryState factory) _working.Add(factory);
        BaseRuntimeMetaPlacedObjectState lonely = Build(grid, type, cell += NextState);
        lonely.TryFinishBuilding();
        lonely.IsConnectedToMainRoad = false;
        BaseRuntimeMetaPlacedObjectState turned = Build(grid, type, cell + NextState);
        turned.TryFinishBuilding();
        turned.IsFlipped = true;
    }

    private static BaseRuntimeMetaPlacedObjectState Build(RuntimeMetaGridState grid, string type, GridCoords cell)
    {
        BaseRuntimeMetaPlacedObjectState state = grid.CreateNewPlacedObjectState(type, cell)!;
        state.IsConnectedToGrid = true;
        state.IsConnectedToMainRoad = true;
        return state;
    }
}
