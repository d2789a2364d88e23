namespace Tillory.Common.Meta;

/// <content>Couriers carry goods to whoever has kept room for them.</content>
public sealed partial class RuntimeMetaActiveCharacterState
{
    /// <summary>Keeps room for what they bring.</summary>
    private IMetaResourceReceiver? _receiver;

    /// <summary>Sends a waiting courier off.</summary>
    public void StartDelivery(string receiverId)
    {
        if (IsWaitingForOrder) GoToReceiver(receiverId);
        else Fail($".StartDelivery: invalid mode '{CurMode:D}'");
    }

    private void GoToReceiver(string receiverId)
    {
        if (_grid.PlacedStates.GetValueOrDefault(receiverId) is not IMetaResourceReceiver receiver)
        {
            Fail($": receiver is null, destination id '{receiverId}', mode '{CurMode:D}'");
            return;
        }
        if (FindWay(OwnerId, receiverId) is not { } way)
        {
            Fail($": path is null or empty (mode '{CurMode:D}')");
            return;
        }
        DestinationId = receiverId;
        _receiver = receiver;
        receiver.ReserveInput(TransferResourceType, TransferResourceAmount);
        _destinationSubscriptions.Add(receiver.OnIsConnectedToGridChanged, OnDestinationDisconnectedFromGrid);
        Follow(way);
        CurMode = MetaCharacterMode.Transferring;
    }

    private void Deliver()
    {
        IMetaResourceReceiver receiver = _receiver!;
        string from = LeaveDestination();
        receiver.Put(TransferResourceType, TransferResourceAmount);
        TransferResourceType = "";
        TransferResourceAmount = 0;
        ReturnToOwner(from);
    }
}
