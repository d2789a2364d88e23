namespace Tillory.Common.Meta;

/// <summary>Somebody who is out in the town: a courier with goods, or a neighbour who goes shopping.</summary>
public sealed partial class RuntimeMetaActiveCharacterState
{
    private readonly RuntimeMetaGridState _grid;
    private readonly MetaController _town;

    /// <summary>What they listen to as long as they are out, and what only until they turn home.</summary>
    private readonly Subscriptions _subscriptions = new(), _destinationSubscriptions = new();

    private IMetaCharacterOwner? _owner;

    public RuntimeMetaActiveCharacterState(MetaCharacterState saved, RuntimeMetaGridState grid, MetaController town)
    {
        _grid = grid;
        _town = town;
        Id = saved.Id;
        OwnerId = saved.OwnerId;
        DestinationId = saved.DestinationId;
        IsDelivering = saved.IsDelivering;
        TransferResourceType = saved.TransferResourceType;
        TransferResourceAmount = saved.TransferResourceAmount;
        CurCoords = saved.CurCoords;
        CurPos = CurCoords.ToVector2();
        CurMode = saved.CurMode;
        _cafeTimer = saved.CafeTimer.Sec;
    }

    public EventBus<MetaCharacterMode> OnCurModeChanged { get; } = new();

    /// <summary>Has left the town.</summary>
    public EventBus OnDestroyed { get; } = new();

    public string Id { get; }

    /// <summary>Where they belong. Empty when that is gone.</summary>
    public string OwnerId { get; private set; }

    /// <summary>Empty on the way back.</summary>
    public string DestinationId { get; private set; }

    /// <summary>A courier. The others come to buy.</summary>
    public bool IsDelivering { get; }

    public MetaCharacterMode CurMode
    {
        get;
        private set
        {
            if (value == field) return;
            field = value;
            OnCurModeChanged.Fire(value);
        }
    }

    /// <summary>What they carry. Empty for nothing.</summary>
    public string TransferResourceType { get; private set; }

    public int TransferResourceAmount { get; private set; }

    /// <summary>The shop they are going to, wait at or sit in. Empty for none.</summary>
    public string ProviderId => _provider?.Id ?? "";

    public bool IsNotInitialized => CurMode == MetaCharacterMode.NotInitialized;
    public bool IsTransferring => CurMode == MetaCharacterMode.Transferring;
    public bool IsReturning => CurMode == MetaCharacterMode.Returning;
    public bool IsWaitingInQueue => CurMode == MetaCharacterMode.WaitingInQueue;
    public bool IsWaitingForOrder => CurMode == MetaCharacterMode.WaitingForOrder;
    public bool IsBeingInCafe => CurMode == MetaCharacterMode.BeingInCafe;

    /// <summary>Somebody who brings something from a workshop to whoever needs it.</summary>
    public static RuntimeMetaActiveCharacterState CreateFactoryDeliveringCourier(
        string ownerId, string destinationId, string resource, int amount, RuntimeMetaGridState grid, MetaController town) => new(new MetaCharacterState
        {
            Id = MetaController.GetNewId(),
            OwnerId = ownerId,
            DestinationId = destinationId,
            IsDelivering = true,
            TransferResourceType = resource,
            TransferResourceAmount = amount,
            CurCoords = GridCoords.Empty,
        }, grid, town);

    /// <summary>Somebody who waits before a workshop until anybody needs what they hold.</summary>
    public static RuntimeMetaActiveCharacterState CreateFactoryWaitingCourier(
        string ownerId, GridCoords cell, string resource, int amount, RuntimeMetaGridState grid, MetaController town) => new(new MetaCharacterState
        {
            Id = MetaController.GetNewId(),
            OwnerId = ownerId,
            IsDelivering = true,
            CurMode = MetaCharacterMode.WaitingForOrder,
            TransferResourceType = resource,
            TransferResourceAmount = amount,
            CurCoords = cell,
        }, grid, town);

    /// <summary>A neighbour who goes shopping.</summary>
    public static RuntimeMetaActiveCharacterState CreateHouseCourier(string ownerId, string destinationId, RuntimeMetaGridState grid, MetaController town) =>
        new(new MetaCharacterState
        {
            Id = MetaController.GetNewId(),
            OwnerId = ownerId,
            DestinationId = destinationId,
            CurCoords = GridCoords.Empty,
        }, grid, town);

    /// <summary>Begins, or takes up again what was under way when the game was saved. Whoever can't is gone at once.</summary>
    public void SetOut()
    {
        FindOwner();
        _subscriptions.Add(_grid.OnPlacedStatesRemoved, OnPlacedStatesRemoved);
        if (FindFault() is { } fault) Fail(fault);
        else if (IsReturning) ReturnToOwner();
        else if (IsBeingInCafe) SitDownAgain();
        else if (!IsDelivering) GoToProvider();
        else if (!IsWaitingForOrder) GoToReceiver(DestinationId);
    }

    public void Tick(float tickTime)
    {
        if (IsBeingInCafe) StayInCafe(tickTime);
        else if (IsTransferring || IsReturning || IsWaitingInQueue) Walk(_town.NpcSpeed * tickTime);
    }

    public MetaCharacterState GetState() => new()
    {
        Id = Id,
        IsDelivering = IsDelivering,
        CurMode = CurMode,
        OwnerId = OwnerId,
        DestinationId = DestinationId,
        TransferResourceType = TransferResourceType,
        TransferResourceAmount = TransferResourceAmount,
        CafeTimer = TimeDelta.FromSec(_cafeTimer),
        CurCoords = CurCoords,
    };

    private void FindOwner()
    {
        if (_grid.PlacedStates.GetValueOrDefault(OwnerId) is not { } home || home is not IMetaCharacterOwner owner) return;
        _owner = owner;
        _subscriptions.Add(home.OnIsConnectedToGridChanged, OnOwnerDisconnectedFromGrid);
    }

    /// <summary>Why they can't do what they are doing. Null for no reason.</summary>
    private string? FindFault()
    {
        // A courier brings the goods even when the workshop is gone.
        if (_owner == null && !(OwnerId.Length == 0 && IsDelivering && IsTransferring)) return $": owner is null, owner id '{OwnerId}', mode '{CurMode:D}'";
        if (!IsDelivering) return IsWaitingForOrder ? ": waiting for order character not delivering" : null;
        if (IsReturning) return null;
        if (TransferResourceType.Length == 0) return $": transfer resource type is null or empty (mode '{CurMode:D}')";
        return TransferResourceAmount < 1 ? $": transfer resource amount '{TransferResourceAmount}' is invalid (mode '{CurMode:D}')" : null;
    }
}
