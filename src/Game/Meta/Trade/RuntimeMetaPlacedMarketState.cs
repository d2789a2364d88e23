namespace Tillory.Common.Meta;

/// <summary>A market sells what workshops bring.</summary>
public sealed class RuntimeMetaPlacedMarketState : BaseRuntimeMetaReceiverState, IMetaResourceProvider, IMetaOrderProvider
{
    public RuntimeMetaPlacedMarketState(
        MetaPlacedMarketState saved, MetaMarketInfo info, RuntimeMetaGridState grid, BalanceController balance, MetaController town, TimeController time)
        : base(saved, info, grid, town, time)
    {
        QueueLogic = new RuntimeMetaProviderQueueLogic(this, saved.QueueLogicState, grid);
        OrderLogic = new RuntimeMetaOrderLogic(saved.OrderLogicState, this, grid, balance, town, time);
        foreach (MetaMarketResourceInfo resource in info.ResourceInfos) AddStorage(resource.Name, resource.StorageMax, saved.StorageStates);
    }

    /// <summary>By what it sells.</summary>
    public IReadOnlyDictionary<string, RuntimeMetaProductionInternalStorage> InternalStorages => Storages;

    public override int TotalOutputResourceAmount
    {
        get
        {
            int sum = 0;
            foreach (RuntimeMetaProductionInternalStorage storage in Storages.Values) sum += storage.ResourceAmount;
            return sum;
        }
    }

    public IReadOnlyList<string> ProvidedResourceTypes => Storages.Keys;
    public RuntimeMetaProviderQueueLogic QueueLogic { get; }
    public RuntimeMetaOrderLogic OrderLogic { get; }
    public bool IsAcceptingCustomers => IsReady && !QueueLogic.IsQueueFull;
    public bool CanAcceptOrders => IsReady && IsConnectedToMainRoad;
    RuntimeMetaProviderQueueLogic? IMetaResourceProvider.QueueLogic => QueueLogic;
    RuntimeMetaOrderLogic? IMetaOrderProvider.OrderLogic => OrderLogic;

    public override void PostLoad()
    {
        OrderLogic.PostLoad();
        QueueLogic.PostLoad();
    }

    public override void OnDestroy() => OrderLogic.ApplyStoredCoins();

    public override void StopListening()
    {
        base.StopListening();
        QueueLogic.StopListening();
    }

    public override void Tick(float tickTime)
    {
        QueueLogic.Tick();
        OrderLogic.Tick(tickTime);
    }

    public override void TryResetProduction() => QueueLogic.TryResetProduction();

    public override MetaPlacedMarketState GetMetaPlacedObjectState() => EnrichBaseState(new MetaPlacedMarketState
    {
        StorageStates = GetStorageStates(),
        OrderLogicState = OrderLogic.GetState(),
        QueueLogicState = QueueLogic.GetState(),
    });

    public bool IsProvidingResource(string resource) => Storages.ContainsKey(resource);

    public bool CanProvideAny(string resource) => Storages.GetValueOrDefault(resource)?.IsEmpty == false;

    /// <summary>Nobody jumps the queue.</summary>
    public bool TryTakeResource(string resource)
    {
        if (QueueLogic.CurQueueSize > 0 || !CanProvideAny(resource)) return false;
        TakeResource(resource);
        return true;
    }

    public void TakeResource(string resource) => Storages.GetValueOrDefault(resource)?.Take(resource, 1);
}
