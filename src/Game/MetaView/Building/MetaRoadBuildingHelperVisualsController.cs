using System.Numerics;

namespace Tillory.Common.Meta;

/// <summary>
/// Shows where a road that is being drawn begins and ends, and where it can go on: green arrows lead on, the red one back. When the hand lets go,
/// the camera brings them into view.
/// </summary>
public sealed class MetaRoadBuildingHelperVisualsController : BaseTownComponent, IUpdate
{
    /// <summary>All arrows around the road's end, and a cell more.</summary>
    private static readonly Vector2 Room = new(600, 400);

    private MetaCommonComponents? _town;
    private bool _hasMoved;

    public required Node StartFlagRoot { get; init; }
    public required Node EndFlagRoot { get; init; }

    /// <summary>Stands at the end of the road; the arrows lie on the cells around it.</summary>
    public required Node ArrowsRoot { get; init; }

    public required SpriteView TopLeftArrow { get; init; }
    public required SpriteView TopRightArrow { get; init; }
    public required SpriteView BottomLeftArrow { get; init; }
    public required SpriteView BottomRightArrow { get; init; }
    public required Sprite GreenSprite { get; init; }
    public required Sprite RedSprite { get; init; }

    public void Update()
    {
        if (!_hasMoved || Pointer.IsHeld()) return;
        _hasMoved = false;
        if (!ArrowsRoot.Active) return;
        Vector2 corner = new Vector2(ArrowsRoot.Position.X, ArrowsRoot.Position.Y) + IsoGrid.CartTopVertexOffset / 2 - Room / 2;
        _town!.Frame?.RevealAboveMenu(new Rect(corner.X, corner.Y, Room.X, Room.Y));
    }

    protected override void InitInternal(MetaCommonComponents town)
    {
        _town = town;
        Listen(town.BuildManager.MetaRoadPlacer.OnBuildingRoadChanged, UpdateFlagsAndArrows);
        UpdateFlagsAndArrows();
    }

    private static void Put(Node node, GridCoords cell) => node.LocalPosition = new Vector3(IsoGrid.GridToCart(cell), node.LocalPosition.Z);

    private void UpdateFlagsAndArrows()
    {
        IReadOnlyList<GridCoords> road = _town!.BuildManager.MetaRoadPlacer.BuildingRoad;
        _hasMoved = true;
        StartFlagRoot.Active = ArrowsRoot.Active = road.Count > 0;
        EndFlagRoot.Active = road.Count > 1;
        if (road.Count == 0) return;
        Put(StartFlagRoot, road[0]);
        Put(EndFlagRoot, road[^1]);
        Put(ArrowsRoot, road[^1]);
        Show(TopRightArrow, new GridCoords(1, 0));
        Show(BottomLeftArrow, new GridCoords(-1, 0));
        Show(TopLeftArrow, new GridCoords(0, 1));
        Show(BottomRightArrow, new GridCoords(0, -1));
    }

    private void Show(SpriteView arrow, GridCoords way)
    {
        MetaRoadPlacer placer = _town!.BuildManager.MetaRoadPlacer;
        GridCoords next = placer.SelectedPos + way;
        arrow.Sprite = placer.IsStepBack(next) ? RedSprite : GreenSprite;
        // Of the first cell nobody knows yet where it leads.
        arrow.Node.Active = placer.BuildingRoad.Count == 1 || placer.CanBuildRoadAt(next);
    }
}
