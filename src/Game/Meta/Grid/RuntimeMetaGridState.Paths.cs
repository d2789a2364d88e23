namespace Tillory.Common.Meta;

/// <content>
/// The ways of the town's people. They lead over connected roads only, from the road before one door to the road before another, and have at least two cells.
/// </content>
public sealed partial class RuntimeMetaGridState
{
    /// <summary>The size of a path that there is not.</summary>
    public const int NoPath = PathFinder<BaseRuntimeMetaPlacedEntityState>.NoPath;

    /// <summary>Null when no way leads there.</summary>
    public IReadOnlyList<GridCoords>? GetPath(string fromId, string toId) => throw new NotImplementedException($"{fromId}{toId}");

    /// <param name="from">A cell with a road.</param>
    /// <inheritdoc cref="GetPath(string, string)"/>
    public IReadOnlyList<GridCoords>? GetPath(GridCoords from, string toId) => throw new NotImplementedException($"{from}{toId}");

    /// <summary>The cells of <see cref="GetPath(string, string)"/>, or <see cref="NoPath"/>. Costs nothing once the way is known.</summary>
    public int GetPathSize(string fromId, string toId) => throw new NotImplementedException($"{fromId}{toId}");

    /// <summary>Looks for all ways that will be wanted, so that no level has to wait for them.</summary>
    public void Warmup() => throw new NotImplementedException();
}
