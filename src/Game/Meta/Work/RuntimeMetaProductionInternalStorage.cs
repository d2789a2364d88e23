/*
 * Counts the goods of one kind in a storage, together with room reserved for more of the same
 * kind. A producer first calls ReserveInput, and when the goods are ready UnReserveInput and then
 * Put, as the production lines do. ResourceType ties both counts together: it is set by the first
 * Put or ReserveInput and cleared once both are 0. Calls that do not fit are logged and change
 * nothing, except a release of too much, which is cut to what is there.
 */
namespace Tillory.Common.Meta;

/// <summary>Holds goods of one kind at a time, and keeps room for those on their way.</summary>
public sealed class RuntimeMetaProductionInternalStorage
{
    /// <param name="saved">What is in it from the beginning.</param>
    /// <param name="maxAmount">The room. 0 or less for no limit.</param>
    public RuntimeMetaProductionInternalStorage(MetaInternalStorageState saved, int maxAmount)
    {
        // The amount has to be set first, because IsEmpty reads it.
        ResourceAmount = saved.ResourceAmount;
        // Room that was only reserved when the game was saved is free again, for anything.
        ResourceType = IsEmpty ? "" : saved.ResourceType;
        UpdateMaxAmount(maxAmount);
    }

    /// <summary>Something was put in or taken out.</summary>
    public EventBus OnValuesChanged { get; } = new();

    /// <summary>The amount before and after.</summary>
    public EventBus<(int Before, int Now)> OnResourceAmountChanged { get; } = new();

    /// <summary>Empty when nothing is in it and nobody has reserved room.</summary>
    public string ResourceType { get; private set; }

    public int ResourceAmount { get; private set; }
    public int ReservedAmount { get; private set; }
    public int MaxAmount { get; private set; }
    public bool IsEmpty => ResourceAmount <= 0;
    /// <summary>
    /// Can fall below 0, since a smaller maximum trims the goods but not the reservations: 4 held
    /// and 1 reserved with a new maximum of 4 give -1.
    /// </summary>
    public int FreePlaces => MaxAmount - ResourceAmount - ReservedAmount;

    /// <summary>
    /// Reserved room is left out, so the type may be saved with an amount of 0. The constructor
    /// then drops it.
    /// </summary>
    public MetaInternalStorageState GetState() => new() { ResourceType = ResourceType, ResourceAmount = ResourceAmount };

    /// <summary>What has no room any more is gone.</summary>
    public void UpdateMaxAmount(int maxAmount)
    {
        MaxAmount = maxAmount > 0 ? maxAmount : int.MaxValue;
        SetAmount(Math.Min(ResourceAmount, MaxAmount));
    }

    /// <summary>
    /// An empty storage takes any kind here, even while room is reserved. CanReserveInput is
    /// stricter and also respects the reserved kind.
    /// </summary>
    public bool CanPut(string resource, int amount) =>
        IsValid(nameof(CanPut), resource, amount) && (IsEmpty || ResourceType == resource) && amount <= FreePlaces;

    /// <summary>
    /// Leaves ReservedAmount alone, so whoever reserved room must release it first. With a maximum
    /// of 5, 4 held and 1 reserved, nothing is free and Put is refused; after the release 1 is
    /// free.
    /// </summary>
    public void Put(string resource, int amount)
    {
        if (!CanPut(resource, amount))
        {
            Log.TraceErrorFormat(FarmLogTag.Meta, "Put: !CanPut(resource, amount) ({0}, {1})", resource, amount);
            return;
        }
        ResourceType = resource;
        SetAmount(ResourceAmount + amount);
        OnValuesChanged.Fire();
    }

    public bool Contains(string resource, int amount) =>
        IsValid(nameof(Contains), resource, amount) && ResourceType == resource && ResourceAmount >= amount;

    public void Take(string resource, int amount)
    {
        if (!IsValid(nameof(Take), resource, amount)) return;
        if (ResourceType != resource)
        {
            Log.TraceErrorFormat(FarmLogTag.Meta, "Take: ResourceType != resource ({0} != {1})", ResourceType, resource);
            return;
        }
        if (ResourceAmount < amount)
        {
            Log.TraceErrorFormat(FarmLogTag.Meta, "Take: ResourceAmount < amount ({0} < {1})", ResourceAmount, amount);
            return;
        }
        SetAmount(ResourceAmount - amount);
        // Comes after the new amount is set, which it reads. Listeners of OnResourceAmountChanged
        // therefore still see the old type when the last piece goes, those of OnValuesChanged no
        // longer.
        ForgetTypeIfUnused();
        OnValuesChanged.Fire();
    }

    public bool CanReserveInput(string resource, int amount) => (ResourceType.Length == 0 || ResourceType == resource) && CanPut(resource, amount);

    public void ReserveInput(string resource, int amount)
    {
        if (!CanReserveInput(resource, amount))
        {
            Log.TraceErrorFormat(FarmLogTag.Meta, "ReserveInput: !CanReserveInput(resource, amount) ({0}, {1})", resource, amount);
            return;
        }
        ResourceType = resource;
        ReservedAmount += amount;
    }

    public void UnReserveInput(string resource, int amount)
    {
        if (ResourceType != resource)
        {
            Log.TraceErrorFormat(FarmLogTag.Meta, "UnReserveInput: ResourceType != resource ({0} != {1})", ResourceType, resource);
            return;
        }
        if (ReservedAmount < amount)
            Log.TraceErrorFormat(FarmLogTag.Meta, "UnReserveInput: ReservedAmount < amount ({0} < {1})", ReservedAmount, amount);
        // Releasing 3 when 1 is reserved is logged and leaves 0, not -2.
        ReservedAmount = Math.Max(0, ReservedAmount - amount);
        ForgetTypeIfUnused();
    }

    private static bool IsValid(string operation, string resource, int amount)
    {
        if (resource.Length == 0) Log.TraceErrorFormat(FarmLogTag.Meta, "{0}: string.IsNullOrEmpty(resource) ({1})", operation, resource);
        else if (amount <= 0) Log.TraceErrorFormat(FarmLogTag.Meta, "{0}: amount <= 0 ({1})", operation, amount);
        else return true;
        return false;
    }

    private void SetAmount(int amount)
    {
        int before = ResourceAmount;
        // An unchanged amount fires nothing, as when a new maximum trims nothing.
        if (amount == before) return;
        ResourceAmount = amount;
        OnResourceAmountChanged.Fire((before, amount));
    }

    private void ForgetTypeIfUnused()
    {
        if (IsEmpty && ReservedAmount == 0) ResourceType = "";
    }
}
