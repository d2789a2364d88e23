namespace Tillory.Common.Meta;

/// <summary>The smallest rectangle of cells round an area, named as players see it.</summary>
/// <param name="Bottom">The cell with the smallest x and y, nearest to the player.</param>
/// <param name="Top">The cell with the largest x and y.</param>
public readonly record struct GridBoundingBox(GridCoords Bottom, GridCoords Top)
{
    public static readonly GridBoundingBox Empty = new(GridCoords.Empty, GridCoords.Empty);

    public GridCoords Left => IsEmpty ? GridCoords.Empty : new GridCoords(Bottom.X, Top.Y);
    public GridCoords Right => IsEmpty ? GridCoords.Empty : new GridCoords(Top.X, Bottom.Y);
    public bool IsEmpty => Bottom.IsEmpty || Top.IsEmpty;

    public static GridBoundingBox Around(IReadOnlyList<GridCoords> cells)
    {
        if (cells.Count == 0) return Empty;
        var box = new GridBoundingBox(cells[0], cells[0]);
        for (int i = 1; i < cells.Count; i++) box = box.With(cells[i]);
        return box;
    }

    /// <summary>The smallest box that holds this one and a cell.</summary>
    public GridBoundingBox With(GridCoords cell) => new(
        new GridCoords(Math.Min(Bottom.X, cell.X), Math.Min(Bottom.Y, cell.Y)), new GridCoords(Math.Max(Top.X, cell.X), Math.Max(Top.Y, cell.Y)));

    public static bool Overlap(GridBoundingBox box, GridCoords cell) =>
        !box.IsEmpty && box.Bottom.X <= cell.X && cell.X <= box.Top.X && box.Bottom.Y <= cell.Y && cell.Y <= box.Top.Y;

    public static bool Overlap(GridBoundingBox a, GridBoundingBox b) =>
        !a.IsEmpty && !b.IsEmpty && a.Bottom.X <= b.Top.X && b.Bottom.X <= a.Top.X && a.Bottom.Y <= b.Top.Y && b.Bottom.Y <= a.Top.Y;

    public static GridBoundingBox operator +(GridBoundingBox box, GridCoords shift) =>
        box.IsEmpty || shift.IsEmpty ? Empty : new GridBoundingBox(box.Bottom + shift, box.Top + shift);
}
