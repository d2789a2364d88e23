namespace Tillory.Common.Meta;

/// <summary>A market sells what workshops bring.</summary>
public sealed class RuntimeMetaPlacedMarketState(
    MetaPlacedMarketState saved, MetaMarketInfo info, RuntimeMetaGridState grid, BalanceController balance, MetaController town, TimeController time)
    : BaseRuntimeMetaProductionState(saved, info, grid, town, time), IMetaResourceReceiver, IMetaResourceProvider, IMetaOrderProvider
{
    /// <summary>By what it sells.</summary>
    public IReadOnlyDictionary<string, RuntimeMetaProductionInternalStorage> InternalStorages => throw new NotImplementedException();

    public int TotalOutputResourceAmount => throw new NotImplementedException();
    public IReadOnlyList<string> ProvidedResourceTypes => throw new NotImplementedException();
    public RuntimeMetaProviderQueueLogic QueueLogic => throw new NotImplementedException();
    public RuntimeMetaOrderLogic OrderLogic => throw new NotImplementedException();
    public bool IsAcceptingCustomers => throw new NotImplementedException();
    public bool CanAcceptOrders => throw new NotImplementedException();
    RuntimeMetaProviderQueueLogic? IMetaResourceProvider.QueueLogic => QueueLogic;
    RuntimeMetaOrderLogic? IMetaOrderProvider.OrderLogic => OrderLogic;

    public override void Tick(float tickTime) => throw new NotImplementedException($"{balance}");

    public override void TryResetProduction() => throw new NotImplementedException();

    public override MetaPlacedMarketState GetMetaPlacedObjectState() => throw new NotImplementedException();

    public bool IsAcceptableInput(string resource) => throw new NotImplementedException();

    public bool CanReserveInput(string resource, int amount) => throw new NotImplementedException();

    public void ReserveInput(string resource, int amount) => throw new NotImplementedException();

    public void UnReserveInput(string resource, int amount) => throw new NotImplementedException();

    public void Put(string resource, int amount) => throw new NotImplementedException();

    public bool IsProvidingResource(string resource) => throw new NotImplementedException();

    public bool CanProvideAny(string resource) => throw new NotImplementedException();

    public bool TryTakeResource(string resource) => throw new NotImplementedException();

    public void TakeResource(string resource) => throw new NotImplementedException();
}
