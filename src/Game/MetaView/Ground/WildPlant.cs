using System.Numerics;

namespace Tillory.Common.Meta;

/// <summary>A bush, flowers or a small tree that grew by itself. It gives way to whatever the player puts there, and comes back when that goes.</summary>
public sealed class WildPlant : BaseTownComponent, IIsoObject
{
    private MetaCommonComponents? _town;
    private int? _height;

    /// <summary>Where it grows.</summary>
    public Vector2 Cell { get; init; }

    public bool IsStatic => true;
    public int Height => _height ??= Node.MeasureHeight(new GridCoords(0, 0));
    public int GraphicsSortingOrderReserve => 1;
    public GridBoundingBox Area => new(Coords, Coords);

    private GridCoords Coords => new((int)Cell.X, (int)Cell.Y);

    public void IsoSort(int positionSortingOrder, int graphicsSortingOrder) => Node.SortTransform(positionSortingOrder);

    protected override void InitInternal(MetaCommonComponents town)
    {
        _town = town;
        Listen(town.BuildManager.OnSelectedObjectStateChanged, ShowWhenFree);
        Listen(town.BuildManager.OnCurModeChanged, _ => ShowWhenFree());
        ShowWhenFree();
    }

    protected override void OnCreated() => Node.LocalPosition = new Vector3(IsoGrid.GridToCart(Coords), 0);

    protected override void OnEnabled()
    {
        base.OnEnabled();
        IsoObjectsContainer.Register(this);
    }

    protected override void OnDisabled()
    {
        base.OnDisabled();
        IsoObjectsContainer.Unregister(this);
    }

    private void ShowWhenFree()
    {
        RuntimeMetaGridState grid = _town!.Grid;
        Node.Active = !grid.PlacedStates.Values.Any(state => state.Covers(Coords)) && !_town.BuildManager.MetaRoadPlacer.BuildingRoad.Contains(Coords);
    }
}
