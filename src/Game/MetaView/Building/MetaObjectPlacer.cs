/*
 * Keeps at most one building or decoration in the player's hand, from taking it up until it is put
 * down, given up or stored. StartPlacingBuilding and Select fill the hand through Hold; moving and
 * turning change the held state and then recompute SelectedOverlap, which can forbid saving.
 * TryFinishPlacing and OnSelectedObjectStored end in FinishPlacing, which empties the hand and
 * closes the StartStateModifying opened on the grid. Views are kept by the build manager and found
 * by the held state's id.
 */
using System.Diagnostics.CodeAnalysis;
using System.Numerics;

namespace Tillory.Common.Meta;

/// <summary>Puts buildings and decoration into the town. What the player holds hangs a little above its cells.</summary>
public sealed class MetaObjectPlacer(MetaCommonComponents town, MetaBuildManager buildManager) : BaseMetaPlacer
{
    public const float SelectedObjectYShift = 30;

    /// <summary>In cells, as far as from one end of the town to the other.</summary>
    private const int FarthestGoodPlace = 40;

    private const float GlideDuration = .5f;

    /// <summary>
    /// Where the held thing was when taken up; read only when something selected in the town is
    /// given up and goes back.
    /// </summary>
    private GridCoords _oldCoords = GridCoords.Empty;
    private bool _oldFlip;
    private PlacingMode _placingMode;

    private enum PlacingMode
    {
        None,
        PlacingNew,
        PlacingStored,
        PlacingSelected,
    }

    public bool IsActive => _placingMode != PlacingMode.None;
    public bool IsPlacingNew => _placingMode == PlacingMode.PlacingNew;
    public bool IsPlacingStored => _placingMode == PlacingMode.PlacingStored;
    public bool IsPlacingSelected => _placingMode == PlacingMode.PlacingSelected;

    /// <summary>What the player holds. Null for an empty hand.</summary>
    public BaseRuntimeMetaPlacedObjectState? SelectedState { get; private set; }

    /// <summary>It cannot stay where it is.</summary>
    public bool SelectedOverlap { get; private set; }

    /// <summary>Whoever learns to build puts the first market where the lesson says: beside the road. Elsewhere nobody could come to it.</summary>
    public override bool CanFinishPlacing =>
        IsActive && !SelectedOverlap && (!RunningLesson.Is(ManuallyStartedTutorialNames.MetaMarketBuilding) || IsBesideRoad);

    /// <summary>
    /// Looked up anew each time, so it is null while a new thing has no view yet, and again once
    /// Remove has run.
    /// </summary>
    public PlaceableMetaObject? SelectedObject => SelectedState is { } state ? buildManager.IdToPlacedObject.GetValueOrDefault(state.Id) : null;
    public Vector2 SelectedWorldPos => SelectedObject is { } view ? new Vector2(view.Node.Position.X, view.Node.Position.Y) : Vector2.Zero;
    public GridCoords SelectedCoords => SelectedState?.Coords ?? GridCoords.Empty;
    public string SelectedObjectType => SelectedState?.Type ?? "";

    /// <summary>The cells it covers, counted from its own.</summary>
    public GridArea? SelectedArea => SelectedState?.Area;

    /// <summary>
    /// Entrances are counted from the thing's own cell, and one on a connected road is enough: at
    /// (5, 3), an entrance of (0, -1) asks about (5, 2).
    /// </summary>
    private bool IsBesideRoad => SelectedState is { } state && state.Entrances.Any(entrance => town.Grid.IsConnectedRoad(state.Coords + entrance));

    /// <summary>Shows something that stands in the town already.</summary>
    public void PlaceExistingObject(BaseRuntimeMetaPlacedObjectState state)
    {
        Node? node = state is RuntimeMetaPlacedRestorationObjectState
            ? town.Templates.GetMetaRestorationObjectTemplate(state.Type)?.Create(town.ObjectsParent)
            : town.Templates.GetMetaObjectTemplate(state.Type)?.Create(town.ObjectsParent);
        if (node == null) return;
        if (node.Get<PlaceableMetaObject>() is not { } view)
        {
            Log.TraceErrorFormat(FarmLogTag.Behaviour, "The template of '{0}' has no PlaceableMetaObject", state.Type);
            node.Destroy();
            return;
        }
        view.Init(state, town);
        // The manager's dictionary throws on an id it already has, so a state may be shown only
        // once.
        buildManager.AddPlacedObject(view);
    }

    /// <summary>Begins with something that is not in the town yet: in the middle of what the player sees, or where there is room for it.</summary>
    public bool StartPlacingBuilding(string objectType, bool isPlacingStored)
    {
        if (!IsFree() || !HasTemplate(objectType)) return false;
        RuntimeMetaGridState grid = town.Grid;
        if (grid.CreateNewPlacedObjectState(objectType, town.GetCurCameraGridCoords()) is not { } state) return false;
        grid.StartStateModifying(this);
        if (town.MetaController.GetStoredObjectAmount(objectType) > 0) state.TryFinishBuilding();
        Hold(state, isPlacingStored ? PlacingMode.PlacingStored : PlacingMode.PlacingNew);
        SelectedOverlap = CheckSelectedObjectOverlap();
        // Asks CanFinishPlacing, not just SelectedOverlap, so in the market lesson a free place
        // away from the road is left too. The view is made only afterwards, at the cell finally
        // chosen.
        if (!CanFinishPlacing) MoveToGoodPlace(state);
        PlaceExistingObject(state);
        return true;
    }

    /// <summary>Takes something that stands in the town into the hand.</summary>
    public bool Select(BaseRuntimeMetaPlacedObjectState state)
    {
        if (!IsFree()) return false;
        town.Grid.StartStateModifying(this);
        Hold(state, PlacingMode.PlacingSelected);
        SelectedOverlap = false;
        town.Grid.OnPlacedObjectSelected(state);
        SelectedObject?.StandAt(SelectedObjectYShift);
        return true;
    }

    /// <summary>
    /// A blocked cell is accepted as well: the thing moves there, and SelectedOverlap only keeps it
    /// from being saved.
    /// </summary>
    public override void TryPlaceSelectedObject(GridCoords cell)
    {
        if (!IsHolding(out BaseRuntimeMetaPlacedObjectState? state)) return;
        state.Coords = cell;
        SelectedOverlap = CheckSelectedObjectOverlap();
        SelectedObject?.StandAt(SelectedObjectYShift);
        EventManager.Fire(new MetaObjectPlacerSelectedObjectPlaced(SelectedOverlap));
    }

    /// <summary>
    /// Saving is refused, with the hand left full, while CanFinishPlacing is false; giving up works
    /// whenever something is held. A new or stored thing is then removed with its view, so the
    /// StandAt below finds nothing to lower. FinishPlacing comes last because the steps before it
    /// read the mode and SelectedState.
    /// </summary>
    public override bool TryFinishPlacing(bool saveChanges)
    {
        if (!IsHolding(out BaseRuntimeMetaPlacedObjectState? state) || saveChanges && !CanFinishPlacing) return false;
        if (saveChanges) LogPlaced(state.Type);
        else if (IsPlacingSelected) (state.Coords, state.IsFlipped) = (_oldCoords, _oldFlip);
        else Remove(state);
        town.Grid.OnPlacedObjectPlaced(state);
        SelectedObject?.StandAt(0);
        FinishPlacing();
        return true;
    }

    public void TryToggleFlip()
    {
        if (!IsHolding(out BaseRuntimeMetaPlacedObjectState? state)) return;
        state.IsFlipped = !state.IsFlipped;
        SelectedObject?.UpdateState();
        SelectedObject?.StandAt(SelectedObjectYShift);
        SelectedOverlap = CheckSelectedObjectOverlap();
    }

    /// <summary>What the player holds is in storage by now, and leaves the town.</summary>
    public void OnSelectedObjectStored()
    {
        if (!IsHolding(out BaseRuntimeMetaPlacedObjectState? state)) return;
        Remove(state);
        EventManager.Fire<IAnalyticsEvent>(new MetaBuildingStored(state.Type));
        FinishPlacing();
    }

    /// <summary>
    /// The grid is asked first, so the region is looked up only for cells it does not call blocked.
    /// Such a cell still counts as blocked when only decoration may stand there and the held thing
    /// is none.
    /// </summary>
    public override bool CheckCellOverlap(GridCoords cell) =>
        town.Grid.CheckCellOverlap(cell, SelectedState?.Id ?? "") || IsOnlyForDecor(cell) && !town.MetaController.IsObjectDecor(SelectedObjectType);

    /// <summary>The camera goes there too: nobody has to search.</summary>
    private void MoveToGoodPlace(BaseRuntimeMetaPlacedObjectState state)
    {
        // The search can leave state.Coords at the last cell it tried, so its result has to be
        // assigned.
        state.Coords = FindGoodPlace(state);
        SelectedOverlap = CheckSelectedObjectOverlap();
        town.MetaCameraAnimationController.GlideTo(IsoGrid.GridToCart(state.Coords), GlideDuration).Forget(town);
    }

    /// <summary>The nearest free one, if possible beside the road for whatever needs one.</summary>
    private GridCoords FindGoodPlace(BaseRuntimeMetaPlacedObjectState state)
    {
        bool needsRoad = !town.MetaController.IsObjectDecor(state.Type);
        GridCoords start = state.Coords, free = start;
        // Walks square rings outward. At a ring's edge columns each y is tried, between them only
        // the two ends: far = 1 gives 3 + 2 + 3 = 8 cells. At far = 0 the step is 1, as 2 * far
        // would be 0 and never end. With nothing free, start comes back and still overlaps.
        for (int far = 0; far <= FarthestGoodPlace; far++)
            for (int x = -far; x <= far; x++)
                for (int y = -far; y <= far; y += Math.Abs(x) == far ? 1 : 2 * far)
                {
                    // Both checks below read the cell through SelectedState, which is this same
                    // state, so each try has to move it.
                    state.Coords = start + new GridCoords(x, y);
                    if (CheckSelectedObjectOverlap()) continue;
                    if (!needsRoad || IsBesideRoad) return state.Coords;
                    if (free == start) free = state.Coords;
                }
        return free;
    }

    /// <summary>
    /// Needs a full hand, as SelectedArea is taken as not null. Covering (0, 0) and (1, 0) from (4,
    /// 7), it checks (4, 7) and (5, 7).
    /// </summary>
    private bool CheckSelectedObjectOverlap()
    {
        foreach (GridCoords cell in SelectedArea!.GridCells)
            if (CheckCellOverlap(SelectedCoords + cell)) return true;
        return false;
    }

    /// <param name="cell">Of land that is open, so it belongs to a region.</param>
    private bool IsOnlyForDecor(GridCoords cell) => town.MetaController.GetRegionInfo(cell) is not { IsDecorOnly: false };

    private bool IsFree()
    {
        if (IsActive) Log.TraceError(FarmLogTag.Meta, "MetaObjectPlacer is already placing");
        return !IsActive;
    }

    private bool IsHolding([NotNullWhen(true)] out BaseRuntimeMetaPlacedObjectState? state)
    {
        state = SelectedState;
        if (state == null) Log.TraceError(FarmLogTag.Meta, "MetaObjectPlacer must be placing");
        return state != null;
    }

    /// <summary>
    /// Asked before a state exists; otherwise the hand could hold a thing for which
    /// PlaceExistingObject makes no view.
    /// </summary>
    private bool HasTemplate(string objectType)
    {
        if (town.Templates.GetMetaObjectTemplate(objectType)?.Model.Get<PlaceableMetaObject>() != null) return true;
        Log.TraceErrorFormat(FarmLogTag.Behaviour, "The template of '{0}' has no PlaceableMetaObject", objectType);
        return false;
    }

    private void Hold(BaseRuntimeMetaPlacedObjectState state, PlacingMode mode)
    {
        SelectedState = state;
        _placingMode = mode;
        _oldCoords = state.Coords;
        _oldFlip = state.IsFlipped;
    }

    /// <summary>
    /// Takes only the held thing: the view is found through SelectedState, not the argument, so
    /// this must run before FinishPlacing.
    /// </summary>
    private void Remove(BaseRuntimeMetaPlacedObjectState state)
    {
        if (SelectedObject is { } view)
        {
            buildManager.RemovePlacedObject(view);
            view.Node.Destroy();
        }
        town.Grid.RemovePlaced(state);
    }

    private void LogPlaced(string type)
    {
        if (!IsPlacingSelected) EventManager.Fire<IAnalyticsEvent>(new MetaBuildingPlaced(type, IsPlacingNew));
    }

    /// <summary>
    /// The hand is emptied before the grid hears of the end, so whatever that call sets off finds
    /// IsActive false.
    /// </summary>
    private void FinishPlacing()
    {
        SelectedState = null;
        SelectedOverlap = false;
        _oldCoords = GridCoords.Empty;
        _oldFlip = false;
        _placingMode = PlacingMode.None;
        town.Grid.FinishStateModifying();
    }
}
