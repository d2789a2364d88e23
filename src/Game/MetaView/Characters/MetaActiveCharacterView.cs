using System.Numerics;

namespace Tillory.Common.Meta;

/// <summary>Somebody who walks through the town, as players see them.</summary>
public sealed class MetaActiveCharacterView : GameComponent, IMetaCharacterView, IIsoObject, IUpdate
{
    private readonly RoadWalk _walk = new();
    private Node? _home;
    private Node? _carried;
    private string _carriedResource = "";
    private MetaCommonComponents? _town;

    public required MetaCharacterMovementController MovementController { get; init; }

    /// <summary>Holds what they carry.</summary>
    public required Node ResourceRoot { get; init; }

    /// <summary>What they wish for, or carry. Null for anyone who keeps that to themselves.</summary>
    public MetaActiveCharacterUiResourceView? UiResourceView { get; init; }

    /// <summary>Null for anyone who never says anything.</summary>
    public BaseMetaDialogController? DialogController { get; init; }

    /// <summary>Null for somebody who waits to be sent out.</summary>
    public RuntimeMetaActiveCharacterState? CharacterState { get; private set; }

    public bool IsStatic => false;
    public int Height => 1;
    public int GraphicsSortingOrderReserve => 0;
    public float Nearness => -_walk.Place.X - _walk.Place.Y;

    /// <summary>On the way it is the cell they come from and the one they go to.</summary>
    public GridBoundingBox Area
    {
        get
        {
            if (CharacterState is not { } state) return GridBoundingBox.Empty;
            GridCoords cell = _walk.IsAside ? WaitingPlaces.CellOf(_walk.Place) : state.CurCoords;
            return new GridBoundingBox(cell, cell).With(state.IsMoving && !_walk.IsAside ? state.NextCoords : cell);
        }
    }

    /// <summary>Not in somebody else's order, such as on a seat of a café.</summary>
    private bool IsOnTheirFeet => Node.Parent == _home;

    public void Init(RuntimeMetaActiveCharacterState state, MetaCommonComponents town)
    {
        _home = Node.Parent;
        _town = town;
        CharacterState = state;
        _walk.Begin(state, town.WaitingPlaces);
        UiResourceView?.Init(town.MetaResourcesSetup);
        DialogController?.Init(town);
        Update();
    }

    /// <summary>They have just come out of a door.</summary>
    public void StepOut()
    {
        if (CharacterState is { } state) _walk.StepOut(state);
    }

    /// <summary>They have left. Somebody else may have their figure next.</summary>
    public void Deinit()
    {
        DialogController?.Deinit();
        Carry("");
        if (!IsOnTheirFeet) Node.SetParent(_home, keepWorldPlace: false);
        if (CharacterState is { } state) _town?.WaitingPlaces.Leave(state);
        CharacterState = null;
    }

    public void Update()
    {
        if (CharacterState is not { } state || _town == null) return;
        if (IsOnTheirFeet) Walk(state, _town);
        else _walk.Begin(state, _town.WaitingPlaces);
        MovementController.Show(state, _walk);
        Carry(state.TransferResourceType);
        UiResourceView?.Show(state);
        // Whoever walks may have got behind something.
        _town.IsoSorter.Sort();
    }

    public void IsoSort(int positionSortingOrder, int graphicsSortingOrder)
    {
        if (IsOnTheirFeet) Node.SortTransform(positionSortingOrder);
    }

    protected override void OnEnabled() => IsoObjectsContainer.Register(this);

    protected override void OnDisabled() => IsoObjectsContainer.Unregister(this);

    private void Walk(RuntimeMetaActiveCharacterState state, MetaCommonComponents town)
    {
        _walk.Go(state, town.WaitingPlaces, town.MetaController.NpcSpeed * MetaController.MetaGameplaySpeed * Time.Delta);
        Node.LocalPosition = new Vector3(IsoGrid.GridToCart(_walk.Place), Node.LocalPosition.Z);
    }

    private void Carry(string resource)
    {
        if (resource == _carriedResource) return;
        _carriedResource = resource;
        _carried?.Destroy();
        _carried = resource.Length > 0 ? _town?.Templates.GetMetaCourierProductInstance(resource) : null;
        _carried?.SetParent(ResourceRoot, keepWorldPlace: false);
    }
}
