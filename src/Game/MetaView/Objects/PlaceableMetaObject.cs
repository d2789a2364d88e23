namespace Tillory.Common.Meta;

/// <summary>A thing that stands in the town.</summary>
public sealed class PlaceableMetaObject : GameComponent;
