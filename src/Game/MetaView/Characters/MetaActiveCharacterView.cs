using System.Numerics;

namespace Tillory.Common.Meta;

/// <summary>Somebody who walks through the town, as players see them.</summary>
public sealed class MetaActiveCharacterView : GameComponent, IMetaCharacterView, IIsoObject, IUpdate
{
    /// <summary>They walk on their own side of the road's middle, so that those who meet are two, not one. In cells.</summary>
    private const float FarLeft = .34f, FarRight = .66f;

    private readonly Vector2 _placeInCell = new(Chance.Looks.Between(FarLeft, FarRight), Chance.Looks.Between(FarLeft, FarRight));
    private Node? _home;
    private Node? _carried;
    private string _carriedResource = "";
    private IsoSorter? _sorter;
    private MetaTemplatesSetup? _templates;

    public required MetaCharacterMovementController MovementController { get; init; }

    /// <summary>Holds what they carry.</summary>
    public required Node ResourceRoot { get; init; }

    /// <summary>What they wish for, or carry. Null for who keeps that to themselves.</summary>
    public MetaActiveCharacterUiResourceView? UiResourceView { get; init; }

    /// <summary>Null for who never says anything.</summary>
    public BaseMetaDialogController? DialogController { get; init; }

    /// <summary>Null for somebody who waits to be sent out.</summary>
    public RuntimeMetaActiveCharacterState? CharacterState { get; private set; }

    public bool IsStatic => false;
    public int Height => 1;
    public int GraphicsSortingOrderReserve => 0;
    public float Nearness => CharacterState is { CurPos: var place } ? -place.X - place.Y : 0;

    /// <summary>On the way it is the cell they come from and the one they go to.</summary>
    public GridBoundingBox Area => CharacterState is not { } state ? GridBoundingBox.Empty
        : new GridBoundingBox(state.CurCoords, state.CurCoords).With(state.IsMoving ? state.NextCoords : state.CurCoords);

    /// <summary>Not in somebody else's order, such as on a seat of a café.</summary>
    private bool IsOnTheirFeet => Node.Parent == _home;

    public void Init(RuntimeMetaActiveCharacterState state, MetaCommonComponents town)
    {
        UiResourceView?.Init(town.MetaResourcesSetup);
        Init(state, town.IsoSorter, town.Templates);
        DialogController?.Init(town);
    }

    /// <summary>For who shows somebody outside of a whole town, such as a page of the gallery.</summary>
    public void Init(RuntimeMetaActiveCharacterState state, IsoSorter sorter, MetaTemplatesSetup templates)
    {
        _home = Node.Parent;
        _sorter = sorter;
        _templates = templates;
        CharacterState = state;
        Update();
    }

    /// <summary>They have left. Somebody else may have their figure next.</summary>
    public void Deinit()
    {
        DialogController?.Deinit();
        Carry("");
        if (!IsOnTheirFeet) Node.SetParent(_home, keepWorldPlace: false);
        CharacterState = null;
    }

    public void Update()
    {
        if (CharacterState is not { } state) return;
        if (IsOnTheirFeet) Node.LocalPosition = new Vector3(IsoGrid.GridToCart(state.CurPos + _placeInCell), Node.LocalPosition.Z);
        MovementController.Show(state);
        Carry(state.TransferResourceType);
        UiResourceView?.Show(state);
        // Whoever walks may have got behind something.
        _sorter?.Sort();
    }

    public void IsoSort(int positionSortingOrder, int graphicsSortingOrder)
    {
        if (IsOnTheirFeet) Node.SortTransform(positionSortingOrder);
    }

    protected override void OnEnabled() => IsoObjectsContainer.Register(this);

    protected override void OnDisabled() => IsoObjectsContainer.Unregister(this);

    private void Carry(string resource)
    {
        if (resource == _carriedResource) return;
        _carriedResource = resource;
        _carried?.Destroy();
        _carried = resource.Length > 0 ? _templates?.GetMetaCourierProductInstance(resource) : null;
        _carried?.SetParent(ResourceRoot, keepWorldPlace: false);
    }
}
