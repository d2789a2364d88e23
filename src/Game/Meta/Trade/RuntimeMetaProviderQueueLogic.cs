namespace Tillory.Common.Meta;

/// <summary>The queue before a market or a café. It stands on the road, from the door towards the first cell of the main road.</summary>
/// <param name="saved">Null for a new building.</param>
public sealed class RuntimeMetaProviderQueueLogic(BaseRuntimeMetaPlacedObjectState owner, MetaQueueLogicState? saved, RuntimeMetaGridState grid)
{
    /// <summary>Somebody has joined or left it.</summary>
    public EventBus OnQueueChanged { get; } = new();

    /// <summary>It stands elsewhere now.</summary>
    public EventBus OnQueuePathChanged { get; } = new();

    public int CurQueueSize => throw new NotImplementedException();

    /// <summary>Those on the way count too. Without a queue path nobody can come, and it is not full.</summary>
    public bool IsQueueFull => throw new NotImplementedException();

    /// <summary>The place of each customer, the first next to the door. Null when no road leads here.</summary>
    public IReadOnlyList<GridCoords>? GetQueuePath() => throw new NotImplementedException($"{owner}{saved}{grid}");

    public void PostLoad() => throw new NotImplementedException();

    public void OnDestroy() => throw new NotImplementedException();

    public MetaQueueLogicState GetState() => throw new NotImplementedException();

    public void Tick() => throw new NotImplementedException();

    public void TryResetProduction() => throw new NotImplementedException();

    public void AddToQueue(string characterId) => throw new NotImplementedException();

    public void RemoveFromQueue(string characterId) => throw new NotImplementedException();

    /// <summary>-1 for somebody who does not queue here.</summary>
    public int TryGetCustomerQueueIndex(string characterId) => throw new NotImplementedException();

    /// <summary>As <see cref="TryGetCustomerQueueIndex"/>, for somebody who has to be in the queue.</summary>
    public int GetCustomerQueueIndex(string characterId) => throw new NotImplementedException();

    /// <summary>Keeps a place for somebody on the way.</summary>
    public void ReserveQueuePlace(string characterId) => throw new NotImplementedException();

    public void UnreserveQueuePlace(string characterId) => throw new NotImplementedException();

    /// <summary>As <see cref="UnreserveQueuePlace"/>, for somebody who may have none.</summary>
    public void TryUnreserveQueuePlace(string characterId) => throw new NotImplementedException();
}
