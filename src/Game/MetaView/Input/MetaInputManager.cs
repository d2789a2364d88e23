using System.Diagnostics.CodeAnalysis;
using System.Numerics;

namespace Tillory.Common.Meta;

/// <summary>
/// The town's one ear: hears all that the player does to it with the pointer. Holding something takes it into the hand; a drag moves that, draws or
/// clears a road, or looks around; a tap puts down, or asks things what they are; the wheel or two fingers bring everything nearer.
/// </summary>
public sealed class MetaInputManager : BaseTownComponent, IUpdate, IPressed, IReleased, IClicked, IDragBegun, IDragged, IDragEnded
{
    /// <summary>Seconds after which a press takes hold of something.</summary>
    public const float LongClickDuration = .4f;

    /// <summary>Whoever presses longer does not ask what something is. Seconds.</summary>
    private const float MaxClickDuration = .3f;

    /// <summary>How much more one sees for each pixel that two fingers come together, and for each notch of the wheel.</summary>
    private const float TouchZoomSpeed = 3, MouseZoomSpeed = 100;

    /// <summary>The endless ground, which belongs to the town itself, is the last of the groups.</summary>
    private const uint MetaObjectsLayerMask = uint.MaxValue >> 1;

    /// <summary>Much less than a cell.</summary>
    private const float RoadStep = 20;

    /// <summary>Seconds until what was taken into the hand stands under it.</summary>
    private const float ReachDuration = .2f;

    /// <summary>From the end of a road to the cell that its flag hides: the one above it.</summary>
    private static readonly GridCoords FlagTop = new(1, 1);

    private readonly List<Collider> _touched = [];
    private MetaCommonComponents? _town;
    private bool _isInteractive, _isSecondFinger;
    private State _state;
    private Motion? _reach;

    /// <summary>Where that takes the camera, unless the town ends before. Null for a press that took nothing into the hand.</summary>
    private Vector2? _reachEnd;

    /// <summary>From the pointer to what it drags.</summary>
    private Vector2 _dragOffset;

    private enum State
    {
        Idle,
        SelectedObject,
        SelectedBuildingRoad,
        SelectedRemovingRoad,
        DraggingObject,
        DraggingBuildingRoad,
        DraggingRemovingRoad,
        DraggingCamera,
    }

    /// <summary>The pointer went down on something that can be taken into the hand.</summary>
    public EventBus<PlaceableMetaObject> OnPlaceableMetaObjectLongClickStarted { get; } = new();

    public EventBus OnLongClickReset { get; } = new();

    public bool IsLongClickInProgress { get; private set; }

    /// <summary>When the pointer went down last, by <see cref="Time.UnscaledNow"/>.</summary>
    public double LastClickStartTime { get; private set; }

    /// <summary>For those who hear of a tap: the player only wants to know what stands there. In a lesson also a slow press asks that.</summary>
    public bool IsShortClick => RunningLesson.IsActive || Time.UnscaledNow - LastClickStartTime <= MaxClickDuration;

    /// <summary>Seconds since the pointer went down. 0 while it is up, and once it has moved on.</summary>
    public float LongClickTime => IsLongClickInProgress ? (float)(Time.UnscaledNow - LastClickStartTime) : 0;

    /// <summary>A window that is still coming covers nothing yet, but whoever clicks on means no other part of the town.</summary>
    [MemberNotNullWhen(true, nameof(_town))]
    private bool HasAttention => _town is { Windows.HasWindows: false };

    private MetaBuildManager Building => _town!.BuildManager;

    /// <summary>Whoever uses two fingers looks nearer, and taps nothing.</summary>
    private bool IsPinching => _isSecondFinger || Pointer.Fingers.Count > 1;

    public void Update()
    {
        if (_town == null) return;
        if (HasAttention) Zoom();
        if (!IsLongClickInProgress) return;
        // A press can end without a release: when a window, a lesson or a flight of the camera takes the pointer away.
        if (!HasAttention || !Pointer.IsHeld())
        {
            ResetClick();
        }
        else if (LongClickTime >= LongClickDuration)
        {
            if (_state == State.Idle) TrySelectObject(Pointer.Position);
            else TryPlaceSelected(Pointer.Position);
            ResetClick();
        }
    }

    public void OnPressed(Touch touch)
    {
        _isSecondFinger = Pointer.Fingers.Count > 1;
        if (!HasAttention) return;
        _town.MetaCameraAnimationController.Stop();
        if (!_isInteractive || IsLongClickInProgress || _isSecondFinger) return;
        LastClickStartTime = Time.UnscaledNow;
        IsLongClickInProgress = true;
        _reachEnd = null;
        if (Building.IsIdle && FindObject(touch.Position) is { } thing && CanSelectMetaObject(thing)) OnPlaceableMetaObjectLongClickStarted.Fire(thing);
    }

    public void OnReleased(Touch touch)
    {
        if (!_isInteractive) return;
        ResetClick();
        // Also for anyone who has held something until it was selected: it comes under the pointer.
        if (!IsPinching) TryPlaceSelected(touch.Position);
    }

    public void OnClicked(Touch touch)
    {
        if (!HasAttention || !_isInteractive || IsPinching || !Building.IsIdle || FindCollider(touch.Position) is not { } hit) return;
        var thing = hit.Node.GetAbove<PlaceableMetaObject>();
        if (thing != null && TryOpenWindow(thing.Id)) return;
        foreach (ITownTapped tapped in (thing?.Node ?? hit.Node).GetAllBelow<ITownTapped>()) tapped.OnTapped();
    }

    public void OnDragBegun(Touch touch)
    {
        if (_town == null) return;
        ResetClick();
        _reach?.Kill();
        _reachEnd = null;
        Vector2 place = ToWorld(touch.DragStart);
        GridCoords cell = IsoGrid.CartToGrid(place);
        _state = _state switch
        {
            State.SelectedObject when IsOverSelected(touch.Start) => State.DraggingObject,
            State.SelectedBuildingRoad when IsAtRoadEnd(cell) => State.DraggingBuildingRoad,
            State.SelectedRemovingRoad when _town.Grid.TryGetPlacedRoadState(cell, out _) => State.DraggingRemovingRoad,
            _ => State.DraggingCamera,
        };
        _dragOffset = _state switch
        {
            State.DraggingObject => Building.MetaObjectPlacer.SelectedWorldPos - place,
            State.DraggingBuildingRoad when cell == Building.MetaRoadPlacer.SelectedPos + FlagTop => -IsoGrid.CartTopVertexOffset,
            _ => Vector2.Zero,
        };
    }

    public void OnDragged(Touch touch)
    {
        if (Pointer.Fingers.Count > 1) return;
        Vector2 place = ToWorld(touch.Position), before = ToWorld(touch.Position - touch.Delta);
        switch (_state)
        {
            case State.DraggingObject:
                Building.TryPlaceSelectedObject(place + _dragOffset);
                break;
            case State.DraggingBuildingRoad or State.DraggingRemovingRoad:
                DrawRoad(before + _dragOffset, place + _dragOffset);
                break;
            case State.DraggingCamera:
                _town!.Camera.Node.Position -= new Vector3(place - before, 0);
                break;
        }
    }

    public void OnDragEnded(Touch touch)
    {
        if (_state >= State.DraggingObject) _state = GetState(Building.CurMode);
    }

    protected override void InitInternal(MetaCommonComponents town)
    {
        _town = town;
        Listen(town.State.DefsController.OnFeaturesUpdated, OnFeaturesUpdated);
        Listen(town.BuildManager.OnCurModeChanged, OnMetaBuildManagerModeChanged);
        OnFeaturesUpdated();
    }

    /// <summary>What a lesson points at stays where it is.</summary>
    private static bool CanSelectMetaObject(PlaceableMetaObject thing) =>
        !RunningLesson.IsActive && thing.ObjectState is RuntimeMetaPlacedDecorState or IMetaProduction { IsRestorationComplete: true };

    private static State GetState(MetaBuildManager.Mode mode) => mode switch
    {
        MetaBuildManager.Mode.ModifyingBuilding or MetaBuildManager.Mode.PlacingBuilding => State.SelectedObject,
        MetaBuildManager.Mode.RemovingRoads => State.SelectedRemovingRoad,
        MetaBuildManager.Mode.PlacingRoads => State.SelectedBuildingRoad,
        _ => State.Idle,
    };

    private Vector2 ToWorld(Vector2 screen)
    {
        Vector3 place = _town!.Camera.ToWorld(screen);
        return new Vector2(place.X, place.Y);
    }

    private Collider? FindCollider(Vector2 screen) => Colliders.Find(ToWorld(screen), MetaObjectsLayerMask);

    private PlaceableMetaObject? FindObject(Vector2 screen) => FindCollider(screen)?.Node.GetAbove<PlaceableMetaObject>();

    /// <summary>Also when something stands before it.</summary>
    private bool IsOverSelected(Vector2 screen)
    {
        Colliders.FindAll(ToWorld(screen), _touched, MetaObjectsLayerMask);
        return _touched.Exists(hit => hit.Node.GetAbove<PlaceableMetaObject>() is { } thing && thing == Building.MetaObjectPlacer.SelectedObject);
    }

    /// <summary>Also on its flag, and on the arrows beside it.</summary>
    private bool IsAtRoadEnd(GridCoords cell)
    {
        MetaRoadPlacer road = Building.MetaRoadPlacer;
        return cell == road.SelectedPos || cell == road.SelectedPos + FlagTop
            || GridCoords.IsNeighbours(road.SelectedPos, cell) && road.CanBuildRoadAt(cell);
    }

    private void OnFeaturesUpdated() => _isInteractive = _town!.State.DefsController.GetFeature(FeatureNames.MetaInteractive);

    private void OnMetaBuildManagerModeChanged(MetaBuildManager.Mode mode)
    {
        // Then the player can only look around.
        if (!_isInteractive) return;
        // Whoever looks around when a building is done goes on with it.
        if (mode == MetaBuildManager.Mode.Idle && _state == State.DraggingCamera) return;
        if (mode == MetaBuildManager.Mode.Idle) ResetClick();
        _state = GetState(mode);
    }

    private void ResetClick()
    {
        IsLongClickInProgress = false;
        OnLongClickReset.Fire();
    }

    private void TrySelectObject(Vector2 screen)
    {
        if (FindObject(screen) is { } thing && CanSelectMetaObject(thing) && Building.StartModifyingBuilding(thing.ObjectState!)) Reach(thing, screen);
    }

    /// <summary>
    /// When the hand lets go, the thing stands where the pointer is. Whoever has held it by the roof did not want it to move: the town glides until its
    /// ground lies under the pointer.
    /// </summary>
    private void Reach(PlaceableMetaObject thing, Vector2 screen)
    {
        Vector2 pointer = ToWorld(screen), ground = IsoGrid.GridToCart(thing.GridCoords) + IsoGrid.CartTopVertexOffset / 2;
        if (IsoGrid.CartToGrid(pointer) == thing.GridCoords) return;
        Node camera = _town!.Camera.Node;
        Vector2 end = new Vector2(camera.Position.X, camera.Position.Y) + ground - pointer;
        _reachEnd = end;
        _reach = camera.MoveTo(end, ReachDuration).Eased(Ease.OutQuad);
    }

    private void TryPlaceSelected(Vector2 screen)
    {
        if (_state is not (State.SelectedObject or State.SelectedBuildingRoad or State.SelectedRemovingRoad)) return;
        Vector3 camera = _town!.Camera.Node.Position;
        Vector2 wayLeft = _reachEnd is { } end ? end - new Vector2(camera.X, camera.Y) : Vector2.Zero;
        Building.TryPlaceSelectedObject(ToWorld(screen) + wayLeft);
    }

    /// <summary>A quick hand leaves no cell out.</summary>
    private void DrawRoad(Vector2 from, Vector2 to)
    {
        int steps = (int)(Vector2.Distance(from, to) / RoadStep) + 1;
        for (int i = 1; i <= steps; i++) Building.TryPlaceSelectedObject(Vector2.Lerp(from, to, (float)i / steps));
    }

    /// <summary>What is next to be repaired opens its own window, and the main house shows how far the town has grown.</summary>
    private bool TryOpenWindow(string id)
    {
        MetaController town = _town!.MetaController;
        if (!town.IsMetaRestorationObjectName(id)) return false;
        if (id == MetaController.MainHouse && !RunningLesson.Is(ManuallyStartedTutorialNames.MetaMainHouseRestoration))
            _town.Windows.TryShowMetaProgressRewardWindow();
        else if (town.IsNextRestorationObject(id)) _town.Windows.TryShowMetaRestorationWindow(id);
        else return false;
        return true;
    }

    private void Zoom()
    {
        float change = Pointer.Fingers is [var a, var b]
            ? (Vector2.Distance(a.Position - a.Delta, b.Position - b.Delta) - Vector2.Distance(a.Position, b.Position)) * TouchZoomSpeed
            : -Pointer.Wheel * MouseZoomSpeed;
        if (change == 0) return;
        Camera camera = _town!.Camera;
        camera.Size = Math.Clamp(camera.Size + change, MetaCommonComponents.MinCameraSize, MetaCommonComponents.MaxCameraSize);
    }
}
