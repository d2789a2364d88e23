namespace Tillory.Core.Controller.State;

/// <summary>A queue before a market or a café.</summary>
public sealed class MetaQueueLogicState : XmlNodeSerializable<MetaQueueLogicState>
{
    /// <summary>The first is served next.</summary>
    [Saved("characters", Item = "character")] public List<string> QueuedCharacterIds { get; set; } = [];

    /// <summary>The cells on which they stand, from the door on.</summary>
    [Saved("path_node", In = "queue_path")] public List<GridCoords> SavedQueuePath { get; set; } = [];
}
