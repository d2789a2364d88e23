using System.Numerics;

namespace Tillory.Common.Meta;

/// <summary>A bush, flowers or a small tree that grew by itself. It gives way to whatever the player puts there, and comes back when that goes.</summary>
public sealed class WildPlant : BaseTownComponent, IIsoObject
{
    // Above the lawn, the roads and the woods.
    private const int GroundOrder = 3;

    // Whoever passes behind something so low walks in the middle of a cell, and is seen whole.
    private const float LowHeight = 150;

    private MetaCommonComponents? _town;
    private SpriteView? _picture;
    private int? _height;

    /// <summary>Where it grows.</summary>
    public Vector2 Cell { get; init; }

    public bool IsStatic => true;
    public int Height => _height ??= _picture?.Size.Y < LowHeight ? 0 : Node.MeasureHeight(new GridCoords(0, 0));
    public int GraphicsSortingOrderReserve => 1;
    public GridBoundingBox Area => new(Coords, Coords);

    /// <summary>False for the cells on which animals live.</summary>
    public bool IsStill => _picture != null;

    /// <summary>Nothing that moves can be behind it. Then it belongs to the ground, which costs next to nothing while the camera stands still.</summary>
    public bool HidesOnlyStill
    {
        get;
        set
        {
            field = value;
            ChooseLayer();
        }
    }

    private GridCoords Coords => new((int)Cell.X, (int)Cell.Y);

    public void IsoSort(int positionSortingOrder, int graphicsSortingOrder) => Node.SortTransform(positionSortingOrder);

    protected override void InitInternal(MetaCommonComponents town)
    {
        _town = town;
        Listen(town.BuildManager.OnSelectedObjectStateChanged, ShowWhenFree);
        Listen(town.BuildManager.OnCurModeChanged, _ => ShowWhenFree());
        ShowWhenFree();
    }

    protected override void OnCreated()
    {
        Node.LocalPosition = new Vector3(IsoGrid.GridToCart(Coords), 0);
        _picture = Node.Get<SpriteView>();
    }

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
        ChooseLayer();
    }

    /// <summary>While something is being built, the marks of its cells lie on the ground, and nothing that stands there lies below them.</summary>
    private void ChooseLayer()
    {
        if (_picture == null) return;
        bool isGround = HidesOnlyStill && _town is { BuildManager.IsIdle: true };
        _picture.Layer = isGround ? SortingLayer.Ground : SortingLayer.Default;
        _picture.Order = isGround ? GroundOrder : 0;
    }
}
