namespace Tillory.Gallery;

/// <summary>The whole town, repaired and at work, for somebody who has won all levels. Nothing of it is saved.</summary>
public sealed class TrialTown : Component
{
    private static readonly string[] Features = [FeatureNames.Meta, FeatureNames.MetaPathfindingCaching, FeatureNames.MetaMirrorNewPaths];

    private readonly Subscriptions _subscriptions = new();
    private readonly Dictionary<string, MetaActiveCharacterView> _people = [];

    public required MetaTemplatesSetup Templates { get; init; }
    public required IsoSorter Sorter { get; init; }
    public required TileMap Roads { get; init; }

    /// <summary>The landmarks as they look when all is repaired.</summary>
    public required Sprite MainHouse { get; init; }

    /// <inheritdoc cref="MainHouse"/>
    public required Sprite Barn { get; init; }

    private static MetaController Town => GameState.Instance.MetaController;

    /// <summary>Null for somebody who has just left.</summary>
    public MetaActiveCharacterView? FindPerson(string id) => _people.GetValueOrDefault(id);

    protected override void OnStarted()
    {
        GameState state = TrialGame.Open();
        foreach (string feature in Features) state.DefsController.SetFeatureOverride(feature, true);
        WinAllLevels(state.ProgressController);
        Town.Reset();
        Repair();
        Town.CreateRuntimeState(Templates.ReadFootprints());
        Show(Town.RuntimeMetaGridState!);
    }

    protected override void OnDestroyed()
    {
        _subscriptions.End();
        MetaController.MetaGameplaySpeed = 1;
        if (GameState.SafeInstance is not { } state) return;
        Town.Reset();
        foreach (string feature in Features) state.DefsController.TryRemoveFeatureOverride(feature);
    }

    /// <summary>Neighbours want more and more from level to level.</summary>
    private static void WinAllLevels(ProgressController progress)
    {
        while (!progress.IsLastRegularLevelWon) progress.FinishLevel(progress.NextRegularLevelId, 0, true);
    }

    private static void Repair()
    {
        foreach (MetaRestorationObjectInfo info in Town.RestorationObjectInfos)
            foreach (MetaRestorationObjectStepInfo step in info.StepInfos) Town.SetRestorationObjectStepUnlockShown(info.Name, step.Name);
    }

    private void Show(RuntimeMetaGridState grid)
    {
        foreach (BaseRuntimeMetaPlacedEntityState state in grid.PlacedStates.Values)
        {
            if (state is BaseRuntimeMetaPlacedObjectState thing) Show(thing);
            else Roads.SetJoined(state.Coords.X, state.Coords.Y, Templates.GetMetaRoadTile(state.Type)!);
        }
        _subscriptions.Add(grid.OnActiveCharacterStateAdded, Show);
        _subscriptions.Add(grid.OnActiveCharacterStateRemoved, Hide);
        Sorter.OnRoadsChanged();
    }

    private void Show(BaseRuntimeMetaPlacedObjectState state)
    {
        Node node = (state is RuntimeMetaPlacedRestorationObjectState
            ? Templates.GetMetaRestorationObjectTemplate(state.Id) : Templates.GetMetaObjectTemplate(state.Type))!.Create(Node);
        node.Get<PlaceableMetaObject>()!.Init(state);
        if (state.Id == nameof(MainHouse)) node.GetBelow<SpriteView>()!.Sprite = MainHouse;
        if (state.Id == nameof(Barn)) node.GetBelow<SpriteView>()!.Sprite = Barn;
        switch (state)
        {
            case RuntimeMetaPlacedMarketState market:
                node.Add(new GoodsShow { Storages = [.. market.InternalStorages] });
                break;
            case RuntimeMetaPlacedFactoryState factory:
                RuntimeMetaFactoryProductionLineState line = factory.ProductionLineStates[0];
                node.Add(new GoodsShow { Storages = [.. factory.InputInternalStorages, new(line.ProducingResourceType, line.OutputInternalStorage)] });
                node.Add(new WorkShow { Lines = [.. factory.ProductionLineStates] });
                if (factory.CafeLogic is { } cafe) node.Add(new SeatShow { Cafe = cafe, Town = this });
                break;
        }
    }

    private void Show(RuntimeMetaActiveCharacterState character)
    {
        Node node = character.IsDelivering ? Templates.GetMetaCourierInstance()! : Templates.GetMetaCustomerInstance();
        node.SetParent(Node);
        var view = node.Get<MetaActiveCharacterView>()!;
        view.Init(character, Sorter, Templates);
        _people[character.Id] = view;
    }

    private void Hide(RuntimeMetaActiveCharacterState character)
    {
        if (_people.Remove(character.Id, out MetaActiveCharacterView? view)) view.Node.Destroy();
    }
}
