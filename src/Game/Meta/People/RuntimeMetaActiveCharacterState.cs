using System.Numerics;

namespace Tillory.Common.Meta;

/// <summary>Somebody who is out in the town: a courier with goods, or a neighbour who goes shopping.</summary>
public sealed class RuntimeMetaActiveCharacterState(MetaCharacterState saved, RuntimeMetaGridState grid, MetaController town)
{
    public EventBus<MetaCharacterMode> OnCurModeChanged { get; } = new();

    /// <summary>Has left the town.</summary>
    public EventBus OnDestroyed { get; } = new();

    public string Id { get; } = saved.Id;

    /// <summary>Where they belong. Empty when that is gone.</summary>
    public string OwnerId { get; private set; } = saved.OwnerId;

    /// <summary>Empty on the way back.</summary>
    public string DestinationId { get; private set; } = saved.DestinationId;

    /// <summary>A courier. The others come to buy.</summary>
    public bool IsDelivering { get; } = saved.IsDelivering;

    public MetaCharacterMode CurMode { get; private set; } = saved.CurMode;

    /// <summary>What they carry. Empty for nothing.</summary>
    public string TransferResourceType { get; private set; } = saved.TransferResourceType;

    public int TransferResourceAmount { get; private set; } = saved.TransferResourceAmount;

    /// <summary>The cell they reached last.</summary>
    public GridCoords CurCoords { get; private set; } = saved.CurCoords;

    /// <summary>Where they are, in cells and between them.</summary>
    public Vector2 CurPos { get; private set; }

    /// <summary>The cells they walk over. Null when they go nowhere.</summary>
    public IReadOnlyList<GridCoords>? Path => throw new NotImplementedException();

    public int NextStopIndex { get; private set; }

    /// <summary>The cell they look to. Empty when there is none.</summary>
    public GridCoords NextCoords => throw new NotImplementedException();

    /// <summary>The shop they are going to, wait at or sit in. Empty for none.</summary>
    public string ProviderId => throw new NotImplementedException();

    public bool IsMoving => throw new NotImplementedException();
    public bool IsNotInitialized => CurMode == MetaCharacterMode.NotInitialized;
    public bool IsTransferring => CurMode == MetaCharacterMode.Transferring;
    public bool IsReturning => CurMode == MetaCharacterMode.Returning;
    public bool IsWaitingInQueue => CurMode == MetaCharacterMode.WaitingInQueue;
    public bool IsWaitingForOrder => CurMode == MetaCharacterMode.WaitingForOrder;
    public bool IsBeingInCafe => CurMode == MetaCharacterMode.BeingInCafe;
    public bool IsDead => CurMode == MetaCharacterMode.Dead;

    /// <summary>Somebody who brings something from a workshop to whoever needs it.</summary>
    public static RuntimeMetaActiveCharacterState CreateFactoryDeliveringCourier(
        string ownerId, string destinationId, string resource, int amount, RuntimeMetaGridState grid, MetaController town) =>
        throw new NotImplementedException();

    /// <summary>Somebody who waits before a workshop until anybody needs what they hold.</summary>
    public static RuntimeMetaActiveCharacterState CreateFactoryWaitingCourier(
        string ownerId, GridCoords cell, string resource, int amount, RuntimeMetaGridState grid, MetaController town) =>
        throw new NotImplementedException();

    /// <summary>A neighbour who goes shopping.</summary>
    public static RuntimeMetaActiveCharacterState CreateHouseCourier(string ownerId, string destinationId, RuntimeMetaGridState grid, MetaController town) =>
        throw new NotImplementedException();

    public void Tick(float tickTime) => throw new NotImplementedException($"{grid}{town}");

    /// <summary>Sends a waiting courier off.</summary>
    public void StartDelivery(string receiverId) => throw new NotImplementedException();

    /// <summary>The shop serves the first of its queue.</summary>
    public void TryFinishWaitingInQueue() => throw new NotImplementedException();

    /// <summary>The café closes.</summary>
    public void ForceFinishBeingInCafe() => throw new NotImplementedException();

    /// <summary>What they have gone out for. Empty when nobody at home wants anything any more.</summary>
    public string GetRequestedResourceType() => throw new NotImplementedException();

    public MetaCharacterState GetState() => throw new NotImplementedException();
}
