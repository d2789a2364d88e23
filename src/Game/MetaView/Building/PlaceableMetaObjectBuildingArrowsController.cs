using System.Numerics;

namespace Tillory.Common.Meta;

/// <summary>
/// Two arrows before the front edges of what the player holds: it can be dragged. They fill while something that stands in the town is pressed, and
/// are full when it comes into the hand.
/// </summary>
public sealed class PlaceableMetaObjectBuildingArrowsController : BaseTownComponent, ILateUpdate
{
    /// <summary>How far the arrows move to and fro, and how often in a second.</summary>
    private const float Swing = 12, Pace = 1.2f;

    private MetaCommonComponents? _town;
    private PlaceableMetaObject? _pressed;

    /// <summary>Seconds until a press shows them. Whoever only taps sees nothing.</summary>
    public float AppearTimeOffset { get; init; } = .12f;

    public required SpriteView LeftArrow { get; init; }
    public required SpriteView RightArrow { get; init; }

    public void LateUpdate()
    {
        if (_town is not { } town) return;
        PlaceableMetaObject? held = town.BuildManager.CanFlip ? town.BuildManager.MetaObjectPlacer.SelectedObject : null;
        float filled = held != null ? 1
            : (town.MetaInputManager.LongClickTime - AppearTimeOffset) / (MetaInputManager.LongClickDuration - AppearTimeOffset);
        PlaceableMetaObject? shown = held ?? (filled > 0 ? _pressed : null);
        LeftArrow.Node.Active = RightArrow.Node.Active = shown != null;
        if (shown == null) return;
        GridBoundingBox area = shown.Area;
        Put(LeftArrow, (area.Bottom.ToVector2() + area.Left.ToVector2() + Vector2.UnitY) / 2 - Vector2.UnitX, -Vector2.UnitX, filled);
        Put(RightArrow, (area.Bottom.ToVector2() + area.Right.ToVector2() + Vector2.UnitX) / 2 - Vector2.UnitY, -Vector2.UnitY, filled);
    }

    protected override void InitInternal(MetaCommonComponents town)
    {
        _town = town;
        Listen(town.MetaInputManager.OnPlaceableMetaObjectLongClickStarted, thing => _pressed = thing);
        Listen(town.MetaInputManager.OnLongClickReset, () => _pressed = null);
    }

    /// <param name="place">In cells.</param>
    /// <param name="way">The direction in which the arrow points, in cells.</param>
    private static void Put(SpriteView arrow, Vector2 place, Vector2 way, float filled)
    {
        float swing = MathF.Sin((float)(Time.Now * Pace % 1) * MathF.Tau) * Swing / IsoGrid.IsoGridCellSize;
        arrow.Node.LocalPosition = new Vector3(IsoGrid.GridToCart(place + way * swing) + IsoGrid.CartTopVertexOffset / 2, arrow.Node.LocalPosition.Z);
        arrow.FillAmount = filled;
    }
}
