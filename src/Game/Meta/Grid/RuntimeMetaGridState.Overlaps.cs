namespace Tillory.Common.Meta;

/// <content>Where there is room.</content>
public sealed partial class RuntimeMetaGridState
{
    /// <summary>Nothing can be built on this cell: the land is closed, or something stands there.</summary>
    /// <param name="ignoredId">Of what does not count.</param>
    public bool CheckCellOverlap(GridCoords cell, string ignoredId = "") =>
        !_town.IsCoordsUnlocked(cell) || PlacedStates.Values.Any(state => state.Id != ignoredId && state.Covers(cell));

    /// <summary>As <see cref="CheckCellOverlap"/>, but roads do not count.</summary>
    public bool CheckCellBuildingsOverlap(GridCoords cell) =>
        !_town.IsCoordsUnlocked(cell) || PlacedStates.Values.Any(state => !state.IsRoad && state.Covers(cell));

    /// <summary>It cannot stay where it is.</summary>
    public bool CheckObjectOverlap(BaseRuntimeMetaPlacedObjectState state) =>
        state.Area.GridCells.Any(cell => CheckCellOverlap(state.Coords + cell, state.Id));
}
