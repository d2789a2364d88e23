namespace Tillory.Common.Meta;

/// <summary>
/// Lets the player rebuild the town, one thing at a time, and knows the view of everything that stands or walks in it.
/// </summary>
public sealed partial class MetaBuildManager
{
    private readonly MetaCommonComponents _town;
    private readonly Subscriptions _subscriptions = new();
    private readonly Dictionary<string, PlaceableMetaObject> _idToPlacedObject = [];
    private readonly Dictionary<string, MetaActiveCharacterView> _idToActiveCharacter = [];
    private BaseMetaPlacer? _curPlacer;

    public MetaBuildManager(MetaCommonComponents town)
    {
        _town = town;
        MetaObjectPlacer = new MetaObjectPlacer(town, this);
        MetaRoadPlacer = new MetaRoadPlacer(town);
        MetaRoadRemover = new MetaRoadRemover(town);
    }

    public enum Mode
    {
        Idle,

        /// <summary>Something that stands in the town is in the player's hand.</summary>
        ModifyingBuilding,

        /// <summary>Something new, or from storage, is.</summary>
        PlacingBuilding,

        RemovingRoads,
        PlacingRoads,
    }

    public EventBus<Mode> OnCurModeChanged { get; } = new();

    /// <summary>What the player is building has moved, turned or grown.</summary>
    public EventBus OnSelectedObjectStateChanged { get; } = new();

    public MetaObjectPlacer MetaObjectPlacer { get; }
    public MetaRoadPlacer MetaRoadPlacer { get; }
    public MetaRoadRemover MetaRoadRemover { get; }

    public IReadOnlyDictionary<string, PlaceableMetaObject> IdToPlacedObject => _idToPlacedObject;

    public Mode CurMode { get; private set; }
    public bool IsIdle => CurMode == Mode.Idle;
    public bool IsModifyingBuilding => CurMode == Mode.ModifyingBuilding;
    public bool IsPlacingBuilding => CurMode == Mode.PlacingBuilding;
    public bool IsRemovingRoad => CurMode == Mode.RemovingRoads;
    public bool IsPlacingRoad => CurMode == Mode.PlacingRoads;

    public bool CanFlip => IsModifyingBuilding || IsPlacingBuilding;
    public bool CanFinishPlacing => !IsRemovingRoad && _curPlacer?.CanFinishPlacing == true;

    /// <summary>Empty when there is none.</summary>
    public string CurPlacingObjectType => CanFlip ? MetaObjectPlacer.SelectedObjectType : IsPlacingRoad ? MetaRoadPlacer.BuildingRoadType : "";

    /// <summary>Of what is in the player's hand. Empty when there is nothing.</summary>
    public string CurPlacingBuildingId => CanFlip ? MetaObjectPlacer.SelectedState?.Id ?? "" : "";

    /// <summary>Makes the views of all that stands and walks in the town.</summary>
    public void ShowTown()
    {
        RuntimeMetaGridState grid = _town.Grid;
        foreach (BaseRuntimeMetaPlacedEntityState state in grid.PlacedStates.Values)
        {
            if (state is RuntimeMetaPlacedRoadState road) MetaRoadPlacer.PlaceExistingRoad(road);
            else if (state is BaseRuntimeMetaPlacedObjectState thing) MetaObjectPlacer.PlaceExistingObject(thing);
        }
        _town.IsoSorter.OnRoadsChanged();
        foreach (RuntimeMetaActiveCharacterState character in grid.ActiveCharacterStates.Values) OnActiveCharacterStateAdded(character);
        _subscriptions.Add(grid.OnActiveCharacterStateAdded, character =>
        {
            OnActiveCharacterStateAdded(character);
            FindActiveCharacter(character.Id)?.StepOut();
        });
        _subscriptions.Add(grid.OnActiveCharacterStateRemoved, OnActiveCharacterStateRemoved);
    }

    /// <summary>The town is left. What the player had in the hand goes back to where it was.</summary>
    public void Deinit()
    {
        _curPlacer?.TryFinishPlacing(saveChanges: false);
        _curPlacer = null;
        _subscriptions.End();
    }

    public void AddPlacedObject(PlaceableMetaObject view) => _idToPlacedObject.Add(view.Id, view);

    public void RemovePlacedObject(PlaceableMetaObject view) => _idToPlacedObject.Remove(view.Id);

    /// <summary>Null for anyone who is not in the town, or has not been seen yet.</summary>
    public MetaActiveCharacterView? FindActiveCharacter(string id) => _idToActiveCharacter.GetValueOrDefault(id);

    private void SetMode(Mode mode)
    {
        if (mode == CurMode) return;
        CurMode = mode;
        OnCurModeChanged.Fire(mode);
        EventManager.Fire(new MetaBuildManagerCurModeChanged());
    }

    private void OnActiveCharacterStateAdded(RuntimeMetaActiveCharacterState character)
    {
        if (_idToActiveCharacter.ContainsKey(character.Id))
        {
            Log.TraceErrorFormat(FarmLogTag.Meta,
                "MetaBuildManager.OnActiveCharacterStateAdded: character view for id '{0}' is already registered", character.Id);
            return;
        }
        _idToActiveCharacter[character.Id] = _town.MetaCharacterPool.Take(character, _town);
    }

    private void OnActiveCharacterStateRemoved(RuntimeMetaActiveCharacterState character)
    {
        if (_idToActiveCharacter.Remove(character.Id, out MetaActiveCharacterView? view)) _town.MetaCharacterPool.Return(view);
        else
            Log.TraceErrorFormat(FarmLogTag.Meta,
                "MetaBuildManager.OnActiveCharacterStateRemoved: no registered character view for non-dead character '{0}'", character.Id);
    }
}
