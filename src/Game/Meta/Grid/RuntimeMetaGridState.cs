namespace Tillory.Common.Meta;

/// <summary>
/// The live town: all that stands in it and everybody who walks through it. Everything goes through them in the order in which they came, and
/// the first one found counts.
/// </summary>
public sealed partial class RuntimeMetaGridState
{
    private readonly BalanceController _balance;
    private readonly MetaController _town;
    private readonly TimeController _time;
    private readonly RuntimeMetaProductionController _productionController;
    private readonly AStarManager<BaseRuntimeMetaPlacedEntityState> _paths;

    public RuntimeMetaGridState(
        IReadOnlyDictionary<string, MetaFootprint> footprints, DefsController defs, BalanceController balance, MetaController town, TimeController time)
    {
        Footprints = footprints;
        _balance = balance;
        _town = town;
        _time = time;
        MainRoadOriginPoint = town.MainRoadInfo.Coords.FirstOrDefault()?.Value ?? GridCoords.Empty;
        _productionController = new RuntimeMetaProductionController(this, town.Owner);
        _paths = new AStarManager<BaseRuntimeMetaPlacedEntityState>(
            new PathFinder<BaseRuntimeMetaPlacedEntityState>(GetNeighbours, GetCost, GetCost, CanTraverse),
            defs.GetFeature(FeatureNames.MetaPathfindingCaching), defs.GetFeature(FeatureNames.MetaMirrorNewPaths), KeepRoad);
    }

    public EventBus<RuntimeMetaActiveCharacterState> OnActiveCharacterStateAdded { get; } = new();
    public EventBus<RuntimeMetaActiveCharacterState> OnActiveCharacterStateRemoved { get; } = new();

    /// <summary>Something has left the town, perhaps many things at once.</summary>
    public EventBus OnPlacedStatesRemoved { get; } = new();

    /// <summary>By id. Only the town itself adds and removes.</summary>
    public OrderedDictionary<string, BaseRuntimeMetaPlacedEntityState> PlacedStates { get; } = [];

    /// <inheritdoc cref="PlacedStates"/>
    public OrderedDictionary<string, RuntimeMetaActiveCharacterState> ActiveCharacterStates { get; } = [];

    /// <summary>By type, and by name for landmarks. What has none cannot stand in the town.</summary>
    public IReadOnlyDictionary<string, MetaFootprint> Footprints { get; }

    /// <summary>Where all queues end. New configs change it only when the town is loaded anew, with its road.</summary>
    public GridCoords MainRoadOriginPoint { get; }

    /// <summary>One courier sets out in a step. To look for whoever needs the goods takes time.</summary>
    public bool CanStartTransfer { get; set; }

    /// <param name="type">Of something that has a template, or of a road.</param>
    public MetaFootprint GetFootprint(string type) => _town.IsObjectRoad(type) ? MetaFootprint.Road : Footprints[type];

    /// <summary>Lets somebody set out, and their owner hears of it. Nothing happens when there is no way.</summary>
    public void AddActiveCharacter(RuntimeMetaActiveCharacterState character)
    {
        character.SetOut();
        if (character.IsNotInitialized) return;
        (PlacedStates.GetValueOrDefault(character.OwnerId) as IMetaCharacterOwner)?.RegisterActiveCharacter(character);
        ActiveCharacterStates.Add(character.Id, character);
        OnActiveCharacterStateAdded.Fire(character);
    }

    /// <summary>Somebody has left the town. False for whoever never set out.</summary>
    public bool RemoveActiveCharacter(RuntimeMetaActiveCharacterState character)
    {
        if (!ActiveCharacterStates.Remove(character.Id)) return false;
        OnActiveCharacterStateRemoved.Fire(character);
        return true;
    }

    /// <summary>The town as it is saved: while the player edits it, as it was before.</summary>
    public MetaGridState GetState()
    {
        if (BeforeEdit != null) return BeforeEdit.Saved;
        var state = new MetaGridState { InitialRoadSetup = true };
        foreach (RuntimeMetaActiveCharacterState character in ActiveCharacterStates.Values) state.ActiveCharacterStates.Add(character.GetState());
        foreach (BaseRuntimeMetaPlacedEntityState placed in PlacedStates.Values)
        {
            if (placed is RuntimeMetaPlacedRoadState road) state.PlacedRoadStates.Add(road.GetMetaPlacedObjectState());
            // Ruins come from the configs, and go with them: by now these may know nothing of them.
            else if (placed is BaseRuntimeMetaPlacedObjectState thing and not BaseRuntimeMetaProductionState { IsRestorationComplete: false }
                && thing.GetMetaPlacedObjectState() is { } saved) state.Add(saved);
        }
        _unknownStates.ForEach(state.Add);
        return state;
    }

    /// <summary>Comes last of all.</summary>
    public void Reset()
    {
        _productionController.Reset();
        foreach (BaseRuntimeMetaPlacedEntityState state in PlacedStates.Values) state.StopListening();
        // This frame may still bring one more step.
        PlacedStates.Clear();
        ActiveCharacterStates.Clear();
    }

    public void Pause() => _productionController.Pause();

    public void Unpause() => _productionController.Unpause();
}
