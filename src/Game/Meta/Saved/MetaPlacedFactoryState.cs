namespace Tillory.Core.Controller.State;

public sealed class MetaPlacedFactoryState : BaseMetaPlacedObjectState, XmlNodeSerializable<MetaPlacedFactoryState>
{
    /// <summary>What a café's guests want. Null in all other buildings, and so is <see cref="CafeQueueLogicState"/>.</summary>
    [Saved("order")] public MetaOrderLogicState? OrderLogicState { get; set; }

    /// <summary>One for each ingredient.</summary>
    [Saved("input_storage", In = "input_storages")] public List<MetaInternalStorageState> InputInternalStorageStates { get; set; } = [];

    /// <summary>One for each production line.</summary>
    [Saved("output_storage", In = "output_storages")] public List<MetaInternalStorageState> OutputInternalStorageStates { get; set; } = [];

    /// <summary>One for each seat of a café: who sits there, or "_None".</summary>
    [Saved("cafe_place", Item = "id")] public List<string> CafePlaceStates { get; set; } = [];

    [Saved("cafe_queue")] public MetaQueueLogicState? CafeQueueLogicState { get; set; } = new();
}
