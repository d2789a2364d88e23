/*
 * Stands apart from BaseMetaPlacedObjectState, since a road is neither flipped nor built over
 * time.
 */
namespace Tillory.Core.Controller.State;

/// <summary>One cell of road.</summary>
public sealed class MetaPlacedRoadState : XmlNodeSerializable<MetaPlacedRoadState>
{
    [Saved("id")] public string Id { get; set; } = "";
    [Saved("type")] public string Type { get; set; } = "";
    [Saved] public GridCoords Coords { get; set; }
}
