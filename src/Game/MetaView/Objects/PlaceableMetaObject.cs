using System.Numerics;

namespace Tillory.Common.Meta;

/// <summary>
/// A building, a landmark or decoration as it is seen in the town. It stands on its cells, turns grey without a way to the main road, and gives
/// every <see cref="IMetaObjectPart"/> below it the thing that it shows.
/// </summary>
public sealed class PlaceableMetaObject : BaseMetaObject, IMetaFootprintSource
{
    private MetaCommonComponents? _town;
    private int? _height;

    /// <summary>Of what works.</summary>
    public Color ActiveFactoryColor { get; init; } = Color.White;

    /// <summary>Of what cannot work.</summary>
    public Color InactiveFactoryColor { get; init; } = new(.5f, .5f, .5f);

    /// <summary>Signs and texts: they are never mirrored, and gone while the player holds the thing.</summary>
    public Node? AdditionalUiParent { get; init; }

    /// <summary>What stands there. Null for one that nobody has placed yet.</summary>
    public BaseRuntimeMetaPlacedObjectState? ObjectState { get; private set; }

    public string Id => ObjectState?.Id ?? "";

    public override GridCoords GridCoords => ObjectState?.Coords ?? GridCoords.Empty;

    /// <summary>As many cells as its picture rises above the far corner of its ground.</summary>
    public override int Height => _height ??= Node.MeasureHeight(GridArea.BoundingBox.Top);

    /// <summary>Nobody expects a flower to work.</summary>
    private bool IsAlwaysActive => ObjectState is null or RuntimeMetaPlacedDecorState;

    /// <summary>For who shows a thing outside of a whole town, such as a page of the gallery.</summary>
    public void Init(BaseRuntimeMetaPlacedObjectState state)
    {
        ObjectState = state;
        UpdateState();
    }

    public void Init(BaseRuntimeMetaPlacedObjectState state, MetaCommonComponents town)
    {
        Init(state);
        _town = town;
        // Whatever one sees of it can be tapped.
        foreach (SpriteView view in Node.GetAllBelow<SpriteView>(inactiveToo: true)) view.Node.Add<SpriteCollider>();
        foreach (IMetaObjectPart part in Node.GetAllBelow<IMetaObjectPart>(inactiveToo: true)) part.Init(this, town);
        Listen(town.BuildManager.OnCurModeChanged, _ => UpdateActive());
        Listen(state.OnIsConnectedToMainRoadChanged, _ => UpdateActive());
        Listen(state.OnIsConnectedToGridChanged, OnIsConnectedToGridChanged);
        OnIsConnectedToGridChanged(state.IsConnectedToGrid);
        UpdateActive();
    }

    /// <summary>It has been moved or mirrored, or has another picture.</summary>
    public void UpdateState()
    {
        if (ObjectState is not { } state) return;
        _height = null;
        GridArea = state.Area;
        var side = new Vector2(state.IsFlipped ? -1 : 1, 1);
        Node.LocalScale = side;
        if (AdditionalUiParent != null) AdditionalUiParent.LocalScale = side;
        StandAt(0);
    }

    /// <summary>Puts it over its cells.</summary>
    /// <param name="lift">How high above them.</param>
    public void StandAt(float lift)
    {
        Node.LocalPosition = new Vector3(IsoGrid.GridToCart(GridCoords) + new Vector2(0, lift), Node.LocalPosition.Z);
        IsoObjectsContainer.OnStaticIsoObjectCoordsChanged();
    }

    /// <summary>Shows whether it can work.</summary>
    public void SetMetaObjectActive(bool active)
    {
        if (IsAlwaysActive) return;
        Color color = active ? ActiveFactoryColor : InactiveFactoryColor;
        foreach (SpriteView view in Node.GetAllBelow<SpriteView>(inactiveToo: true)) view.Color = color;
        foreach (FigureView view in Node.GetAllBelow<FigureView>(inactiveToo: true)) view.Color = color;
    }

    private void OnIsConnectedToGridChanged(bool connected)
    {
        if (AdditionalUiParent != null) AdditionalUiParent.Active = connected;
        if (connected) UpdateState();
    }

    /// <summary>What the player holds shines, whatever it will be like later.</summary>
    private void UpdateActive() =>
        SetMetaObjectActive(ObjectState!.IsConnectedToMainRoad || _town!.BuildManager.CurPlacingBuildingId == Id);
}
