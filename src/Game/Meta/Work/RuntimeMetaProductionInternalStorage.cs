namespace Tillory.Common.Meta;

/// <summary>Holds goods of one kind at a time, and keeps room for those on their way.</summary>
/// <param name="saved">What is in it from the beginning.</param>
/// <param name="maxAmount">The room. 0 or less for no limit.</param>
public sealed class RuntimeMetaProductionInternalStorage(MetaInternalStorageState saved, int maxAmount)
{
    /// <summary>Something was put in or taken out.</summary>
    public EventBus OnValuesChanged { get; } = new();

    /// <summary>The amount before and after.</summary>
    public EventBus<(int Before, int Now)> OnResourceAmountChanged { get; } = new();

    /// <summary>Empty when nothing is in it and nobody has reserved room.</summary>
    public string ResourceType { get; private set; } = saved.ResourceType;

    public int ResourceAmount { get; private set; } = saved.ResourceAmount;
    public int ReservedAmount { get; private set; }
    public int MaxAmount { get; private set; } = maxAmount;
    public bool IsEmpty => ResourceAmount <= 0;
    public int FreePlaces => MaxAmount - ResourceAmount - ReservedAmount;

    public MetaInternalStorageState GetState() => new() { ResourceType = ResourceType, ResourceAmount = ResourceAmount };

    /// <summary>What has no room any more is gone.</summary>
    public void UpdateMaxAmount(int maxAmount) => throw new NotImplementedException();

    public bool CanPut(string resource, int amount) => throw new NotImplementedException();

    public void Put(string resource, int amount) => throw new NotImplementedException();

    public bool Contains(string resource, int amount) => throw new NotImplementedException();

    public void Take(string resource, int amount) => throw new NotImplementedException();

    public bool CanReserveInput(string resource, int amount) => throw new NotImplementedException();

    public void ReserveInput(string resource, int amount) => throw new NotImplementedException();

    public void UnReserveInput(string resource, int amount) => throw new NotImplementedException();
}
