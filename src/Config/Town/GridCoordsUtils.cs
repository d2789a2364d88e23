using System.Collections.Immutable;

namespace Tillory.Common;

public static class GridCoordsUtils
{
    /// <summary>From a cell to its neighbours, in the order in which all paths try them.</summary>
    public static ImmutableArray<GridCoords> OrthogonalShifts { get; } = [new(1, 0), new(-1, 0), new(0, 1), new(0, -1)];
}
