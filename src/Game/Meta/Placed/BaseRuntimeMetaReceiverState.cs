/*
 * Sorts goods by resource name into one internal storage per kind, and leaves the amounts to that
 * storage. A subclass fills Storages through AddStorage; until then no goods are acceptable.
 * Checking, reserving, releasing and putting are separate calls, passed on without any check of
 * their order.
 */
namespace Tillory.Common.Meta;

/// <summary>A workshop or a market: couriers bring it goods, each kind to a storage of its own.</summary>
public abstract class BaseRuntimeMetaReceiverState(
    BaseMetaPlacedObjectState saved, PurchasableMetaObjectInfo info, RuntimeMetaGridState grid, MetaController town, TimeController time)
    : BaseRuntimeMetaProductionState(saved, info, grid, town, time), IMetaResourceReceiver
{
    public abstract int TotalOutputResourceAmount { get; }

    /// <summary>By the goods.</summary>
    protected OrderedDictionary<string, RuntimeMetaProductionInternalStorage> Storages { get; } = [];

    public bool IsAcceptableInput(string resource) => Storages.ContainsKey(resource);

    /// <summary>
    /// Goods without a storage give null here, and null == true is false, so the answer is no.
    /// </summary>
    public bool CanReserveInput(string resource, int amount) => Storages.GetValueOrDefault(resource)?.CanReserveInput(resource, amount) == true;

    /// <summary>
    /// Goods without a storage are passed over in silence; only CanReserveInput tells the caller
    /// beforehand.
    /// </summary>
    public void ReserveInput(string resource, int amount) => Storages.GetValueOrDefault(resource)?.ReserveInput(resource, amount);

    public void UnReserveInput(string resource, int amount) => Storages.GetValueOrDefault(resource)?.UnReserveInput(resource, amount);

    public void Put(string resource, int amount)
    {
        // Goods without a storage are logged and not kept, and the caller gets no sign of it.
        if (Storages.TryGetValue(resource, out RuntimeMetaProductionInternalStorage? storage)) storage.Put(resource, amount);
        else Log.TraceErrorFormat(FarmLogTag.Meta, "Can't put resource '{0}' in factory '{1}'", resource, Type);
    }

    /// <summary>Makes room for goods. What was saved of them comes back, unless they are there already.</summary>
    protected void AddStorage(string resource, int maxAmount, List<MetaInternalStorageState> savedStates)
    {
        // A second call for the same goods only passes on the new maximum; savedStates is not read
        // again.
        if (Storages.TryGetValue(resource, out RuntimeMetaProductionInternalStorage? known)) known.UpdateMaxAmount(maxAmount);
        else Storages[resource] = new(savedStates.Find(state => state.ResourceType == resource) ?? new MetaInternalStorageState(), maxAmount);
    }

    /// <summary>
    /// Follows the order in which the storages were added, though AddStorage finds them again by
    /// type, not by position.
    /// </summary>
    protected List<MetaInternalStorageState> GetStorageStates() => [.. Storages.Values.Select(static storage => storage.GetState())];
}
