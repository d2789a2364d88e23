/*
 * Stands a hammering figure on one grid cell and turns it towards one of four diagonals.
 * MetaBuilders creates it from a template and then calls Init, which sets cell, side and animation
 * together. MetaBuilders later reads CurDirection to see which sides are staffed, and CurCoords to
 * keep builders of all sites on separate cells.
 */
using System.Numerics;

namespace Tillory.Common.Meta;

/// <summary>Somebody who hammers on the cell beside a building site.</summary>
public sealed class MetaBuilderAnimation : GameComponent, IIsoObject, IUpdate
{
    private static readonly Vector2 MiddleOfCell = new(0.5f);

    /// <summary>Where on the screen they look.</summary>
    public enum Direction
    {
        Unknown,
        TopRight,
        TopLeft,
        BottomRight,
        BottomLeft,
    }

    public required FigureView Animation { get; init; }

    /// <summary>For who looks towards the player.</summary>
    public required FigureData Front { get; init; }

    public required FigureData Back { get; init; }
    [AnimationName(nameof(Back))] public string TopDirectionAnimationName0 { get; init; } = "hammer";
    [AnimationName(nameof(Front))] public string BottomDirectionAnimationName0 { get; init; } = "hammer";

    public Direction CurDirection { get; private set; }
    public GridCoords CurCoords { get; private set; } = GridCoords.Empty;

    public bool IsStatic => true;
    public int Height => 1;
    public int GraphicsSortingOrderReserve => 2;
    public GridBoundingBox Area => new(CurCoords, CurCoords);

    public void Init(GridCoords cell, Direction direction)
    {
        CurCoords = cell;
        CurDirection = direction;
        Node.LocalPosition = new Vector3(IsoGrid.GridToCart(cell.ToVector2() + MiddleOfCell), 0);
        // TopRight is 45 degrees, which gives x = -30 and z = -30: the back is shown, mirrored.
        // BottomLeft is 225 and gives 30 and 30: the front, as drawn.
        Vector3 rotation = MetaRotationHelper.GetRotation(AngleOf(direction));
        bool isFront = MetaRotationHelper.IsFront(rotation);
        Animation.Figure = isFront ? Front : Back;
        Animation.Player.IsMirrored = MetaRotationHelper.IsMirrored(rotation);
        Animation.Player.Play(isFront ? BottomDirectionAnimationName0 : TopDirectionAnimationName0, loop: true);
        // Area follows CurCoords, so the container has to hear of the new cell even though
        // IsStatic is true.
        IsoObjectsContainer.OnStaticIsoObjectCoordsChanged();
    }

    public void Update() => Animation.TimeScale = MetaController.MetaGameplaySpeed;

    public void IsoSort(int positionSortingOrder, int graphicsSortingOrder) => Node.SortTransform(positionSortingOrder);

    /// <summary>
    /// Clockwise from the top. Unknown falls through to 315, the same as TopLeft.
    /// </summary>
    private static float AngleOf(Direction direction) => direction switch
    {
        Direction.TopRight => 45,
        Direction.BottomRight => 135,
        Direction.BottomLeft => 225,
        _ => 315,
    };

    protected override void OnEnabled() => IsoObjectsContainer.Register(this);

    /// <summary>
    /// MetaBuilders.IsFree finds builders through this container, so an unregistered one no longer
    /// holds its cell.
    /// </summary>
    protected override void OnDisabled() => IsoObjectsContainer.Unregister(this);
}
