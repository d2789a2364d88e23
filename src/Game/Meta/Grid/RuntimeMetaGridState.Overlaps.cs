namespace Tillory.Common.Meta;

/// <content>Where there is room.</content>
public sealed partial class RuntimeMetaGridState
{
    /// <summary>Nothing can be built on this cell: the land is closed, or something stands there.</summary>
    /// <param name="ignoredId">Of what does not count.</param>
    public bool CheckCellOverlap(GridCoords cell, string ignoredId = "") => throw new NotImplementedException($"{cell}{ignoredId}");

    /// <summary>As <see cref="CheckCellOverlap"/>, but roads do not count.</summary>
    public bool CheckCellBuildingsOverlap(GridCoords cell) => throw new NotImplementedException($"{cell}");

    /// <summary>It cannot stay where it is.</summary>
    public bool CheckObjectOverlap(BaseRuntimeMetaPlacedObjectState state) => throw new NotImplementedException($"{state}");
}
