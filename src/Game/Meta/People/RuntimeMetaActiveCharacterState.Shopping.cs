namespace Tillory.Common.Meta;

/// <content>Neighbours go to a shop, queue when they have to, and in a café sit down for a while.</content>
public sealed partial class RuntimeMetaActiveCharacterState
{
    /// <summary>Keeps a place for them: in the queue or at a table.</summary>
    private IMetaResourceProvider? _provider;

    /// <summary>Seconds at the table.</summary>
    private float _cafeTimer;

    /// <summary>What they have gone out for. Empty when nobody at home wants anything any more.</summary>
    public string GetRequestedResourceType() => _owner switch
    {
        RuntimeMetaPlacedHouseState house => house.RequestedResourceType,
        RuntimeMetaPlacedFactoryState factory => factory.ProducingResourceType,
        _ => "",
    };

    /// <summary>The shop serves the first of its queue.</summary>
    public void TryFinishWaitingInQueue()
    {
        if (!IsWaitingInQueue || _provider == null)
        {
            Fail($".TryFinishWaitingInQueue: invalid mode '{CurMode:D}'");
            return;
        }
        if (IsMoving || TryGiveUp(_provider) || !_provider.CanProvideAny(GetRequestedResourceType())) return;
        _provider.TakeResource(GetRequestedResourceType());
        Collect(_provider);
    }

    /// <summary>The café closes.</summary>
    public void ForceFinishBeingInCafe()
    {
        if (IsBeingInCafe) ReturnToOwner(LeaveDestination());
        else Fail($".FinishBeingInCafe: invalid mode '{CurMode:D}'");
    }

    private void GoToProvider()
    {
        if (_grid.PlacedStates.GetValueOrDefault(DestinationId) is not IMetaResourceProvider { QueueLogic: { } queue } provider)
        {
            Fail($": provider is null, destination id '{DestinationId}', mode '{CurMode:D}'");
            return;
        }
        _provider = provider;
        if (queue.TryGetCustomerQueueIndex(Id) < 0) queue.ReserveQueuePlace(Id);
        _destinationSubscriptions.Add(provider.OnIsConnectedToGridChanged, OnDestinationDisconnectedFromGrid);
        _destinationSubscriptions.Add(queue.OnQueueChanged, TryUpdatePathToProvider);
        _destinationSubscriptions.Add(queue.OnQueuePathChanged, TryUpdatePathToProvider);
        TryUpdatePathToProvider();
        if (IsNotInitialized && Path != null) CurMode = MetaCharacterMode.Transferring;
    }

    /// <summary>Their place in the queue moves on with it. Where the queue has become too short, the last ones go home.</summary>
    private void TryUpdatePathToProvider()
    {
        if (_provider?.QueueLogic is not { } queue) return;
        int index = queue.TryGetCustomerQueueIndex(Id);
        if (index < 0) index = queue.CurQueueSize;
        if (queue.GetQueuePath() is { } places && index < places.Count && FindWayToPlace(places[index]) is { } way) Follow(way);
        else ReturnToOwner(LeaveDestination());
    }

    private IReadOnlyList<GridCoords>? FindWayToPlace(GridCoords place)
    {
        if (place == CurCoords) return [place];
        return _grid.TryGetPlacedRoadState(place, out RuntimeMetaPlacedRoadState? road) ? FindWay(CurCoords.IsEmpty ? OwnerId : "", road.Id) : null;
    }

    private void Arrive()
    {
        if (_provider is not { QueueLogic: { } queue } shop) return;
        if (queue.TryGetCustomerQueueIndex(Id) >= 0)
        {
            CurMode = MetaCharacterMode.WaitingInQueue;
            return;
        }
        if (TryGiveUp(shop)) return;
        queue.UnreserveQueuePlace(Id);
        if (shop.TryTakeResource(GetRequestedResourceType()))
        {
            Collect(shop);
            return;
        }
        CurMode = MetaCharacterMode.WaitingInQueue;
        queue.AddToQueue(Id);
    }

    /// <summary>Somebody else has brought it home already, and what they want now is not sold here.</summary>
    private bool TryGiveUp(IMetaResourceProvider shop)
    {
        if (shop.IsProvidingResource(GetRequestedResourceType())) return false;
        ReturnToOwner(LeaveDestination());
        return true;
    }

    private void Collect(IMetaResourceProvider shop)
    {
        TransferResourceType = GetRequestedResourceType();
        TransferResourceAmount = 1;
        (shop as IMetaOrderProvider)?.OrderLogic?.OnOrderCompleted();
        // Before a full queue nobody sits down.
        RuntimeMetaProviderCafeLogic? cafe = shop is IMetaCafe { IsAcceptingCustomers: true } place ? place.CafeLogic : null;
        string from = LeaveDestination();
        if (cafe == null) ReturnToOwner(from);
        else SitDown(shop, cafe);
    }

    private void SitDown(IMetaResourceProvider shop, RuntimeMetaProviderCafeLogic cafe)
    {
        DestinationId = shop.Id;
        _provider = shop;
        _cafeTimer = 0;
        if (GetCafeTime() <= 0) Log.TraceError(FarmLogTag.Meta, "RuntimeMetaActiveCharacterState.SetupCafeTime: cafe time is zero");
        cafe.AddCharacter(Id);
        CurMode = MetaCharacterMode.BeingInCafe;
    }

    private void SitDownAgain()
    {
        _provider = _grid.PlacedStates.GetValueOrDefault(DestinationId) as IMetaResourceProvider;
        if ((_provider as IMetaCafe)?.CafeLogic?.PlaceStates.Contains(Id) != true) ReturnToOwner(LeaveDestination());
    }

    private void StayInCafe(float tickTime)
    {
        _cafeTimer += tickTime;
        if (_cafeTimer >= GetCafeTime()) ReturnToOwner(LeaveDestination());
    }

    private float GetCafeTime() => (_provider as IMetaCafe)?.CafeInfo?.Time.Sec ?? 0;
}
