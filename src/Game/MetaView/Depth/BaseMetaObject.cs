namespace Tillory.Common.Meta;

/// <summary>Something that stands in the town.</summary>
public abstract class BaseMetaObject : GameComponent, IIsoObject
{
    /// <summary>The cells that it covers, counted from its own.</summary>
    public GridArea GridArea { get; set; } = new();

    /// <summary>Its own cell.</summary>
    public abstract GridCoords GridCoords { get; }

    public abstract int Height { get; }

    public virtual bool IsStatic => true;
    public virtual int GraphicsSortingOrderReserve => 30;
    public GridBoundingBox Area => GridArea.BoundingBox + GridCoords;

    /// <summary>Its outline on the ground.</summary>
    public IsoBoundingBox IsoBoundingBox => IsoBoundingBox.Around(Area);

    public virtual void IsoSort(int positionSortingOrder, int graphicsSortingOrder) => Node.SortTransform(positionSortingOrder);

    protected override void OnEnabled() => IsoObjectsContainer.Register(this);

    protected override void OnDisabled() => IsoObjectsContainer.Unregister(this);
}
