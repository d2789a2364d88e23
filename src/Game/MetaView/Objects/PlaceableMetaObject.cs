namespace Tillory.Common.Meta;

/// <summary>A thing that stands in the town.</summary>
public sealed class PlaceableMetaObject : GameComponent, IMetaFootprintSource
{
    /// <summary>The cells it covers, counted from its own.</summary>
    public GridArea GridArea { get; init; } = new();
}
