using System.Numerics;

namespace Tillory.Common.Meta;

/// <summary>A flag or an arrow on the ground: it hides what is behind it, and houses hide it, wherever it is moved to.</summary>
public sealed class MetaRoadBuildingHelperIsoObject : GameComponent, IIsoObject, ILateUpdate
{
    private GridCoords _cell = GridCoords.Empty;

    /// <summary>From the cell below its object to the one in which it stands.</summary>
    public Vector2 Offset { get; init; }

    /// <summary>In cells.</summary>
    public int AreaHeight { get; init; } = 1;

    public bool IsStatic => true;
    public int Height => AreaHeight;
    public int GraphicsSortingOrderReserve => 1;
    public GridBoundingBox Area => new(_cell, _cell);

    public void IsoSort(int positionSortingOrder, int graphicsSortingOrder) => Node.SortTransform(positionSortingOrder);

    public void LateUpdate()
    {
        if (Changes(ref _cell, FindCell())) IsoObjectsContainer.OnStaticIsoObjectCoordsChanged();
    }

    protected override void OnEnabled()
    {
        _cell = FindCell();
        IsoObjectsContainer.Register(this);
    }

    protected override void OnDisabled() => IsoObjectsContainer.Unregister(this);

    private GridCoords FindCell() => IsoGrid.CartToGrid(new Vector2(Node.Position.X, Node.Position.Y)) + new GridCoords((int)Offset.X, (int)Offset.Y);
}
