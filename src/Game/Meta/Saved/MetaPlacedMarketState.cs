/*
 * Saves a market's earnings, stock and queue on top of the common building data.
 */
namespace Tillory.Core.Controller.State;

public sealed class MetaPlacedMarketState : BaseMetaPlacedObjectState, XmlNodeSerializable<MetaPlacedMarketState>
{
    [Saved("order")] public MetaOrderLogicState? OrderLogicState { get; set; }

    /// <summary>One for each thing it sells.</summary>
    [Saved("storage")] public List<MetaInternalStorageState> StorageStates { get; set; } = [];

    /// <summary>
    /// A new record starts with a queue but without OrderLogicState; both may be null.
    /// </summary>
    [Saved("queue")] public MetaQueueLogicState? QueueLogicState { get; set; } = new();
}
