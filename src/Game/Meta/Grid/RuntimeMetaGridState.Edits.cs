namespace Tillory.Common.Meta;

/// <content>The player builds, moves and removes. Until an edit is over, saves hold the town as it was before.</content>
public sealed partial class RuntimeMetaGridState
{
    /// <summary>Null while nobody edits the town.</summary>
    public TownBeforeEdit? BeforeEdit { get; private set; }

    /// <summary>The player is editing the town.</summary>
    public bool IsUnstable => BeforeEdit != null;

    /// <summary>What the player is editing it with.</summary>
    public object? CurStateModifier { get; private set; }

    public void StartStateModifying(object modifier)
    {
        CurStateModifier = modifier;
        BackupState();
    }

    /// <summary>The edit is over, and the town is saved with all that has changed.</summary>
    public void FinishStateModifying()
    {
        CurStateModifier = null;
        BeforeEdit = null;
        _town.Owner.Save();
    }

    /// <summary>Something new in the player's hand. It is in the town, but not put down yet. Null for what nobody can build.</summary>
    public BaseRuntimeMetaPlacedObjectState? CreateNewPlacedObjectState(string type, GridCoords cell)
    {
        if (PrepareRecord(type) is not { } saved) return null;
        saved.Coords = cell;
        if (TryCreate(saved) is not { } state) return null;
        BackupState();
        state.IsConnectedToGrid = false;
        PlacedStates.Add(state.Id, state);
        UpdateConnection(state);
        state.PostLoad();
        return state;
    }

    /// <summary>The player takes something into the hand.</summary>
    public void OnPlacedObjectSelected(BaseRuntimeMetaPlacedObjectState state)
    {
        BackupState();
        Lift(state);
    }

    /// <summary>The player puts down what was in the hand.</summary>
    public void OnPlacedObjectPlaced(BaseRuntimeMetaPlacedObjectState state)
    {
        if (state.IsConnectedToGrid || !PlacedStates.ContainsKey(state.Id)) return;
        OpenDoors(state);
        state.IsConnectedToGrid = true;
        UpdateConnection(state);
    }

    /// <summary>A road over these cells. Other roads there become of this type; only the main road keeps its paving.</summary>
    public void CreateOrUpdatePlacedRoadStates(string type, IReadOnlyList<GridCoords> cells)
    {
        foreach (GridCoords cell in cells)
        {
            if (!_roads.TryGetValue(cell, out RuntimeMetaPlacedRoadState? road)) AddNewRoad(type, cell);
            else if (!road.IsMainRoad) road.Type = type;
        }
        UpdateConnections();
    }

    public void RemovePlaced(BaseRuntimeMetaPlacedEntityState state)
    {
        if (state is RuntimeMetaPlacedRoadState)
        {
            RemovePlacedRoads([state.Id]);
            return;
        }
        if (state is not BaseRuntimeMetaPlacedObjectState thing || !IsRegistered(state.Id)) return;
        if (state.IsConnectedToGrid) Lift(thing);
        PlacedStates.Remove(state.Id);
        state.OnDestroy();
        state.StopListening();
        OnPlacedStatesRemoved.Fire();
    }

    public void RemovePlacedRoads(IReadOnlyList<string> ids)
    {
        foreach (string id in ids.Where(IsRegistered))
        {
            if (PlacedStates[id] is RuntimeMetaPlacedRoadState road)
            {
                PlacedStates.Remove(id);
                _roads.Remove(road.Coords);
            }
            else Log.TraceErrorFormat(FarmLogTag.Meta, "No placed road state for removed road state id '{0}'", id);
        }
        UpdateConnections();
        OnPlacedStatesRemoved.Fire();
    }

    private void BackupState() => BeforeEdit ??= new TownBeforeEdit(GetState());

    private void Lift(BaseRuntimeMetaPlacedObjectState state)
    {
        CloseDoors(state);
        _paths.RemoveFromCache(state);
        state.IsConnectedToGrid = false;
        (state as IMetaProduction)?.TryResetProduction();
        UpdateConnection(state);
    }

    private void AddNewRoad(string type, GridCoords cell) => AddRoad(new MetaPlacedRoadState { Id = MetaController.GetNewId(), Type = type, Coords = cell });

    private void AddRoad(MetaPlacedRoadState saved)
    {
        // Older towns have dirt where a road was once drawn over the paving.
        bool isMainRoad = _town.IsMainRoad(saved.Coords);
        var road = new RuntimeMetaPlacedRoadState(saved.Id, isMainRoad ? _town.MainRoadInfo.Type : saved.Type, saved.Coords, isMainRoad);
        PlacedStates.Add(road.Id, road);
        _roads.Add(road.Coords, road);
    }

    private bool IsRegistered(string id)
    {
        if (PlacedStates.ContainsKey(id)) return true;
        Log.TraceErrorFormat(
            FarmLogTag.Behaviour, "RuntimeMetaGridState.RemovePlaced: id '{0}' that we're trying to remove isn't registered in PlacedStates", id);
        return false;
    }
}
