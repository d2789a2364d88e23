/*
 * Moves one car in a straight line from the start of a lane to its end, and reports back when it
 * is there. CommonInit comes once and puts it to sleep; each InitDrive then wakes it, and Update
 * drives it on until Drive finds the destination within reach. Waking and sleeping also register
 * and unregister it for sorting.
 */
using System.Numerics;

namespace Tillory.Common.Meta;

/// <summary>A car that drives by. When it has arrived its object sleeps until the next drive.</summary>
public sealed class MetaHighwayCar : GameComponent, IIsoObject, IUpdate
{
    /// <summary>Keeps it clear of the line between two cells.</summary>
    private const float VerticalOffset = 10;

    private IsoSorter? _sorter;
    private Action<MetaHighwayCar>? _onDriveComplete;
    private Vector2 _destination;
    private float _movementSpeed;

    public required Node FrontRoot { get; init; }
    public required Node BackRoot { get; init; }

    /// <summary>
    /// It takes its depth from the road cells under its Area, so the cells of its lane must have
    /// been given to IsoSorter.AddHighway.
    /// </summary>
    public bool IsStatic => false;
    public int Height => 1;
    public int GraphicsSortingOrderReserve => 2;

    /// <summary>It is as long as two cells.</summary>
    public GridBoundingBox Area
    {
        get
        {
            GridCoords cell = IsoGrid.CartToGrid(Place);
            return new GridBoundingBox(cell, cell + new GridCoords(0, 1));
        }
    }

    private Vector2 Place => new(Node.LocalPosition.X, Node.LocalPosition.Y);

    /// <param name="movementSpeed">Units a second.</param>
    public void CommonInit(float movementSpeed, IsoSorter sorter)
    {
        _movementSpeed = movementSpeed;
        _sorter = sorter;
        Node.Active = false;
    }

    /// <param name="secondsAgo">It has been on its way for so long.</param>
    public void InitDrive(HighwayLaneSetup lane, float secondsAgo, Action<MetaHighwayCar> onDriveComplete)
    {
        FrontRoot.Active = lane.IsFront;
        BackRoot.Active = !lane.IsFront;
        _onDriveComplete = onDriveComplete;
        _destination = PlaceOf(lane.EndGridCoords);
        Node.LocalPosition = new Vector3(PlaceOf(lane.StartGridCoords), 0);
        Node.Active = true;
        // Even with 0 seconds this call matters: it asks for a sort, which gives the car its
        // depth.
        Drive(secondsAgo);
    }

    public void Update() => Drive(Time.Delta * MetaController.MetaGameplaySpeed);

    public void IsoSort(int positionSortingOrder, int graphicsSortingOrder) => Node.SortTransform(positionSortingOrder);

    protected override void OnEnabled() => IsoObjectsContainer.Register(this);

    protected override void OnDisabled() => IsoObjectsContainer.Unregister(this);

    private static Vector2 PlaceOf(GridCoords cell) => IsoGrid.GridToCart(cell) + new Vector2(0, VerticalOffset);

    private void Drive(float seconds)
    {
        Vector2 way = _destination - Place;
        float step = _movementSpeed * seconds, length = way.Length();
        // Also catches a length of 0, which would otherwise be a divisor below.
        if (length <= step)
        {
            // Sleeps before it reports: if the callback sent it out again, switching it off
            // afterwards would end the new drive.
            Node.Active = false;
            _onDriveComplete?.Invoke(this);
            return;
        }
        // At speed 200, 0.1 seconds make a step of 20; with 100 left, the car covers a fifth of
        // the way. Z is kept, as IsoSort sets it.
        Node.LocalPosition = new Vector3(Place + way * (step / length), Node.LocalPosition.Z);
        _sorter?.Sort();
    }
}
