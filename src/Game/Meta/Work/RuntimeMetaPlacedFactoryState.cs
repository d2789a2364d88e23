namespace Tillory.Common.Meta;

/// <summary>A field, a stable or a workshop. Couriers carry what it makes to whoever has room for it; in a café people come to eat it.</summary>
public sealed class RuntimeMetaPlacedFactoryState(
    MetaPlacedFactoryState saved, MetaFactoryInfo info, RuntimeMetaGridState grid, BalanceController balance, MetaController town, TimeController time)
    : BaseRuntimeMetaProductionState(saved, info, grid, town, time),
        IMetaResourceReceiver, IMetaResourceProvider, IMetaCharacterOwner, IMetaCafe, IMetaOrderProvider
{
    private readonly Dictionary<string, RuntimeMetaProductionInternalStorage> _inputs = [];

    public EventBus<bool> OnIsActiveChanged { get; } = new();

    /// <summary>A road leads from here to the main road.</summary>
    public bool IsActive => IsConnectedToMainRoad;

    public bool IsCafe => info.CafeInfo != null;
    public MetaFactoryCafeInfo? CafeInfo => info.CafeInfo;
    public int TotalCouriers => info.Couriers;
    public string ProducingResourceType => info.ProductionInfo.Produce;

    /// <summary>By ingredient.</summary>
    public IReadOnlyDictionary<string, RuntimeMetaProductionInternalStorage> InputInternalStorages => _inputs;

    public IReadOnlyList<RuntimeMetaFactoryProductionLineState> ProductionLineStates => throw new NotImplementedException();

    /// <summary>With what is being made.</summary>
    public int TotalOutputResourceAmount => throw new NotImplementedException();

    /// <summary>Without what is being made.</summary>
    public int TotalRealOutputResourceAmount => throw new NotImplementedException();

    public IReadOnlyList<string> ProvidedResourceTypes => throw new NotImplementedException();
    public RuntimeMetaProviderQueueLogic? QueueLogic => throw new NotImplementedException();
    public RuntimeMetaProviderCafeLogic? CafeLogic => throw new NotImplementedException();
    public RuntimeMetaOrderLogic? OrderLogic => throw new NotImplementedException();
    public bool IsAcceptingCustomers => throw new NotImplementedException();
    public bool CanAcceptOrders => throw new NotImplementedException();

    public override void Tick(float tickTime) => throw new NotImplementedException($"{balance}");

    public override void TryResetProduction() => throw new NotImplementedException();

    public override MetaPlacedFactoryState GetMetaPlacedObjectState() => throw new NotImplementedException();

    public bool IsAcceptableInput(string resource) => throw new NotImplementedException();

    public bool CanReserveInput(string resource, int amount) => throw new NotImplementedException();

    public void ReserveInput(string resource, int amount) => throw new NotImplementedException();

    public void UnReserveInput(string resource, int amount) => throw new NotImplementedException();

    public void Put(string resource, int amount) => throw new NotImplementedException();

    public bool IsProvidingResource(string resource) => throw new NotImplementedException();

    public bool CanProvideAny(string resource) => throw new NotImplementedException();

    public bool TryTakeResource(string resource) => throw new NotImplementedException();

    public void TakeResource(string resource) => throw new NotImplementedException();

    public void RegisterActiveCharacter(RuntimeMetaActiveCharacterState character) => throw new NotImplementedException();

    public void FinishTransfer(string resource, int amount) => throw new NotImplementedException();
}
