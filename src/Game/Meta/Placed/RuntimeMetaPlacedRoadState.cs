namespace Tillory.Common.Meta;

/// <summary>A cell of road.</summary>
/// <param name="isMainRoad">What is joined to the main road lives. The player can't remove it.</param>
public sealed class RuntimeMetaPlacedRoadState(string id, string type, GridCoords coords, bool isMainRoad)
    : BaseRuntimeMetaPlacedEntityState(id, type, coords, MetaFootprint.Road)
{
    public bool IsMainRoad { get; } = isMainRoad;

    public MetaPlacedRoadState GetMetaPlacedObjectState() => new() { Id = Id, Type = Type, Coords = Coords };
}
