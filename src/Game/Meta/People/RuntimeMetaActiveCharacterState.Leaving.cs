namespace Tillory.Common.Meta;

/// <content>They go home, or are gone at once when that is not possible. Nothing stays behind that was kept for them.</content>
public sealed partial class RuntimeMetaActiveCharacterState
{
    /// <summary>Nobody will ever want what they carry.</summary>
    public void DropGoods() => Disappear();

    private void ReturnToOwner(string fromId = "")
    {
        if (_owner == null || FindWay(fromId, OwnerId) is not { } way)
        {
            Disappear();
            return;
        }
        Follow(way);
        CurMode = MetaCharacterMode.Returning;
    }

    /// <summary>Gives back all that is kept for them. Answers where.</summary>
    private string LeaveDestination()
    {
        (string id, IMetaResourceReceiver? receiver, IMetaResourceProvider? provider) = (DestinationId, _receiver, _provider);
        DestinationId = "";
        _receiver = null;
        _provider = null;
        _destinationSubscriptions.End();
        receiver?.UnReserveInput(TransferResourceType, TransferResourceAmount);
        provider?.QueueLogic?.TryUnreserveQueuePlace(Id);
        provider?.QueueLogic?.RemoveFromQueue(Id);
        if ((provider as IMetaCafe)?.CafeLogic is { } cafe && cafe.PlaceStates.Contains(Id)) cafe.RemoveCharacter(Id);
        return id;
    }

    /// <param name="resource">What they bring home. Empty for nothing.</param>
    /// <param name="amount">How much of it.</param>
    private void Disappear(string resource = "", int amount = 0)
    {
        _subscriptions.End();
        LeaveDestination();
        if (_grid.RemoveActiveCharacter(this)) _owner?.FinishTransfer(resource, amount);
        _owner = null;
        Path = null;
        CurMode = MetaCharacterMode.NotInitialized;
        OnDestroyed.Fire();
    }

    private void Fail(string why)
    {
        Log.TraceError(FarmLogTag.Meta, $"RuntimeMetaActiveCharacterState{why}");
        Disappear();
    }

    private void OnOwnerDisconnectedFromGrid(bool isConnected)
    {
        _owner = null;
        OwnerId = "";
        if (!IsDelivering || !IsTransferring) Disappear();
    }

    private void OnDestinationDisconnectedFromGrid(bool isConnected)
    {
        LeaveDestination();
        ReturnToOwner();
    }

    private void OnPlacedStatesRemoved()
    {
        if (IsReturning && !IsWayOpen()) Disappear(TransferResourceType, TransferResourceAmount);
        else if (IsTransferring && !IsWayOpen()) ReturnToOwner(LeaveDestination());
        else if (IsWaitingInQueue && _provider?.IsConnectedToMainRoad != true) ReturnToOwner(LeaveDestination());
        else if ((IsWaitingInQueue || IsWaitingForOrder) && !_grid.IsConnectedRoad(CurCoords)) Disappear();
    }
}
