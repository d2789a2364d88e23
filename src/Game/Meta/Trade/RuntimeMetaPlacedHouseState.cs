namespace Tillory.Common.Meta;

/// <summary>A house. The people in it want one thing after another, and go to the nearest shop for it.</summary>
public sealed class RuntimeMetaPlacedHouseState(
    MetaPlacedHouseState saved, MetaHouseInfo info, RuntimeMetaGridState grid, MetaController town, TimeController time)
    : BaseRuntimeMetaProductionState(saved, info, grid, town, time), IMetaCharacterOwner
{
    /// <summary>The new wish; empty when it has come true.</summary>
    public EventBus<string> OnRequestedResourceTypeChanged { get; } = new();

    /// <summary>Empty while they want nothing.</summary>
    public string RequestedResourceType { get; private set; } = saved.RequestedResourceType;

    public bool IsCurQuestCompleted => RequestedResourceType.Length == 0;

    /// <summary>The time to the next wish is running, while the last one may still be open.</summary>
    public bool IsGeneratingRequest => throw new NotImplementedException();

    /// <summary>From 0 to 1.</summary>
    public float GeneratingRequestProgress => throw new NotImplementedException();

    public override void Tick(float tickTime) => throw new NotImplementedException($"{info}{Grid}{Town}{Clock}");

    public override void TryResetProduction() => throw new NotImplementedException();

    public override MetaPlacedHouseState GetMetaPlacedObjectState() => throw new NotImplementedException();

    public void RegisterActiveCharacter(RuntimeMetaActiveCharacterState character) => throw new NotImplementedException();

    public void FinishTransfer(string resource, int amount) => throw new NotImplementedException();
}
