using System.Diagnostics.CodeAnalysis;
using System.Globalization;

namespace Tillory.Common.Meta;

/// <summary>Cells of the town, each once and in the order in which they came. What a building covers is given from its own cell on.</summary>
[WrittenAs("a size in cells like 3 2")]
public sealed class GridArea
{
    private readonly List<GridCoords> _cells;
    private GridBoundingBox? _boundingBox;

    public GridArea(params IEnumerable<GridCoords> cells) => _cells = [.. cells];

    public IReadOnlyList<GridCoords> GridCells => _cells;
    public bool IsEmpty => _cells.Count == 0;
    public GridBoundingBox BoundingBox => _boundingBox ??= GridBoundingBox.Around(_cells);

    /// <summary>The same area mirrored: what went along x goes along y.</summary>
    public GridArea Flipped => new(_cells.Select(Flip));

    public static GridCoords Flip(GridCoords cell) => new(cell.Y, cell.X);

    /// <summary>Reads "3 2": three cells along x and two along y, in the order 0,0 · 0,1 · 1,0 and so on.</summary>
    public static bool TryParse(string? text, [NotNullWhen(true)] out GridArea? area)
    {
        area = null;
        if (text?.Split(' ', StringSplitOptions.RemoveEmptyEntries) is not [var x, var y] || !TryParseSide(x, out int width) || !TryParseSide(y, out int depth))
            return false;
        area = new GridArea(Enumerable.Range(0, width * depth).Select(i => new GridCoords(i / depth, i % depth)));
        return true;
    }

    /// <summary>False when the cell is in it already.</summary>
    public bool TryAdd(GridCoords cell)
    {
        if (Contains(cell)) return false;
        _cells.Add(cell);
        _boundingBox = null;
        return true;
    }

    public bool TryRemove(GridCoords cell)
    {
        _boundingBox = null;
        return _cells.Remove(cell);
    }

    public bool Contains(GridCoords cell) => _cells.Contains(cell);

    private static bool TryParseSide(string text, out int side) =>
        int.TryParse(text, NumberStyles.None, CultureInfo.InvariantCulture, out side) && side is > 0 and <= MetaFootprint.MaxSide;
}
