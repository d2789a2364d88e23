namespace Tillory.Events.Map;

/// <summary>A place on the map that cars pass or reach.</summary>
public sealed class SimpleAStarCell : GameComponent
{
    /// <summary>Where one can go from here. The way back is the neighbour's own.</summary>
    public List<SimpleAStarCell> Neighbours { get; init; } = [];
}
