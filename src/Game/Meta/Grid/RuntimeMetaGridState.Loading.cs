namespace Tillory.Common.Meta;

/// <content>Puts the town together from the saved game, and makes it agree with the configs.</content>
public sealed partial class RuntimeMetaGridState
{
    /// <summary>What the configs or the templates do not know any more. It waits in the saved game until they do.</summary>
    private readonly List<BaseMetaPlacedObjectState> _unknownStates = [];

    /// <summary>Comes once, first of all.</summary>
    public void Load(MetaGridState saved)
    {
        foreach (BaseMetaPlacedObjectState state in saved.PlacedObjectStates) LoadObject(state);
        foreach (MetaPlacedRoadState road in saved.PlacedRoadStates) LoadRoad(road);
        bool isNewTown = PlacedStates.Count == 0;
        TryFixMainRoad();
        if (!saved.InitialRoadSetup) PlaceInitialRoad();
        PlaceRestorationObjects(isNewTown);
        UpdateConnections();
        foreach (MetaCharacterState character in saved.ActiveCharacterStates) TryAddLoadedActiveCharacter(character);
        foreach (BaseRuntimeMetaPlacedEntityState state in PlacedStates.Values) state.PostLoad();
        _productionController.PostLoad();
    }

    private void LoadObject(BaseMetaPlacedObjectState saved)
    {
        // Older saved games have them. They stand where the configs say today.
        if (_town.IsRuin(saved.Id)) return;
        if (!IsNewId(saved.Id)) return;
        if (TryCreate(saved) is not { } state)
        {
            _unknownStates.Add(saved);
        }
        else if (state.Area.GridCells.Any(cell => PlacedStates.Values.Any(other => other.Covers(state.Coords + cell))))
        {
            // The place was free while the configs knew nothing of one of them, or one has grown since.
            _town.StoreObject(state.Type, 1);
            state.OnDestroy();
            state.StopListening();
        }
        else
        {
            Add(state);
        }
    }

    private void LoadRoad(MetaPlacedRoadState saved)
    {
        if (_roads.ContainsKey(saved.Coords))
            Log.TraceErrorFormat(FarmLogTag.Meta, "RuntimeMetaGridState.TryFixDuplicateRoads: duplicate roads detected at '{0}'", saved.Coords);
        else if (IsNewId(saved.Id)) AddRoad(saved);
    }

    private bool IsNewId(string id)
    {
        if (!PlacedStates.ContainsKey(id)) return true;
        Log.TraceErrorFormat(FarmLogTag.Meta, "RuntimeMetaGridState.Load: more than one thing has the id '{0}'. Only the first stays", id);
        return false;
    }

    private void Add(BaseRuntimeMetaPlacedObjectState state)
    {
        PlacedStates.Add(state.Id, state);
        OpenDoors(state);
    }

    /// <summary>The main road is always there, and nothing stands on it.</summary>
    private void TryFixMainRoad()
    {
        foreach (GridCoords cell in _town.MainRoadInfo.Coords.Select(static coords => coords.Value))
        {
            Clear(cell);
            if (!_roads.ContainsKey(cell)) AddNewRoad(_town.MainRoadInfo.Type, cell);
        }
    }

    private void PlaceInitialRoad()
    {
        // Older towns have most of it already.
        foreach (GridCoords cell in _town.InitialRoadInfo.Coords.Select(static coords => coords.Value).Where(cell => !_roads.ContainsKey(cell)))
        {
            if (!PlacedStates.Values.Any(state => state.Covers(cell))) AddNewRoad(_town.InitialRoadInfo.Type, cell);
            else Log.TraceErrorFormat(FarmLogTag.Meta, "Unsupported scenario — another object at place of initial road '{0}'", cell);
        }
    }

    /// <summary>Lays out the landmarks, and all old buildings that nobody has repaired yet.</summary>
    private void PlaceRestorationObjects(bool isNewTown)
    {
        List<BaseRuntimeMetaPlacedObjectState> missing = [.. _town.RestorationObjectInfos
            .Where(info => !PlacedStates.ContainsKey(info.Name))
            .Where(info => isNewTown || info.Type == MetaRestorationObjectType.RestorationObject || !_town.IsAllRestorationObjectStepUnlocksShown(info.Name))
            .Select(TryCreate).OfType<BaseRuntimeMetaPlacedObjectState>()];
        foreach (BaseRuntimeMetaPlacedObjectState state in missing)
            foreach (GridCoords cell in state.Area.GridCells) Clear(state.Coords + cell);
        missing.ForEach(Add);
    }

    private BaseRuntimeMetaPlacedObjectState? TryCreate(MetaRestorationObjectInfo info)
    {
        if (info.Type == MetaRestorationObjectType.RestorationObject) return TryCreateLandmark(info);
        if (PrepareRecord(info.SubType) is not { } saved) return null;
        saved.Id = info.Name;
        saved.Coords = info.Coords.Value;
        saved.IsFlipped = info.IsFlipped;
        saved.IsBuildingComplete = true;
        return TryCreate(saved);
    }

    /// <summary>The player gets back what stands on a cell that is needed. Roads cost nothing, and the main road stays.</summary>
    private void Clear(GridCoords cell)
    {
        foreach (BaseRuntimeMetaPlacedEntityState state in PlacedStates.Values.Where(state => state.Covers(cell)).ToArray())
        {
            if (state is RuntimeMetaPlacedRoadState { IsMainRoad: true }) continue;
            if (!state.IsRoad) _town.StoreObject(state.Type, 1);
            RemovePlaced(state);
        }
    }
}
