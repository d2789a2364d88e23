using System.Numerics;

namespace Tillory.Common.Meta;

/// <summary>A building, a landmark or decoration as it is seen in the town.</summary>
public sealed class PlaceableMetaObject : BaseMetaObject, IMetaFootprintSource
{
    private int? _height;

    /// <summary>What stands there. Null for one that nobody has placed yet.</summary>
    public BaseRuntimeMetaPlacedObjectState? ObjectState { get; private set; }

    public override GridCoords GridCoords => ObjectState?.Coords ?? GridCoords.Empty;

    /// <summary>As many cells as its picture rises above the far corner of its ground.</summary>
    public override int Height => _height ??= Measure();

    public void Init(BaseRuntimeMetaPlacedObjectState state)
    {
        ObjectState = state;
        UpdateState();
    }

    /// <summary>It has been moved or mirrored.</summary>
    public void UpdateState()
    {
        if (ObjectState is not { } state) return;
        GridArea = state.Area;
        Node.LocalPosition = new Vector3(IsoGrid.GridToCart(state.Coords), Node.LocalPosition.Z);
        Node.LocalScale = new Vector2(state.IsFlipped ? -1 : 1, 1);
        IsoObjectsContainer.OnStaticIsoObjectCoordsChanged();
    }

    private int Measure()
    {
        float top = 0;
        foreach (SpriteView view in Node.GetAllBelow<SpriteView>(inactiveToo: true))
            if (view.Sprite is { } picture) top = Math.Max(top, view.Node.Position.Y - Node.Position.Y + picture.Area.Top - picture.Pivot.Y);
        GridCoords far = GridArea.BoundingBox.Top;
        float corner = (far.X + far.Y + 2) * IsoGrid.CartRightVertexOffset.Y;
        return Math.Max(1, (int)MathF.Ceiling((top - corner) / IsoGrid.CartTopVertexOffset.Y));
    }
}
