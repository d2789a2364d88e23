/*
 * Reports the room a grid wants and places its children, both from the same count of placed
 * children and the same row arithmetic. Widths must be settled before heights, because the number
 * of rows follows from the columns that fit the current width.
 */
using System.Numerics;

namespace Tillory.Engine;

/// <summary>Children in cells of one size, row by row from the top.</summary>
public sealed class GridLayout : LayoutGroup
{
    public Vector2 Cell { get; set => Set(ref field, value); } = new(100, 100);
    public Vector2 Spacing { get; set => Set(ref field, value); }

    /// <summary>How many cells a row has; 0 for as many as fit.</summary>
    public int Columns { get; set => Set(ref field, value); }

    private int ChildCount
    {
        get
        {
            int index = 0, count = 0;
            while (NextChild(ref index) != null) count++;
            return count;
        }
    }

    /// <summary>
    /// The last column needs no spacing after it, so one is added before dividing: width 320, cells
    /// of 100 and spacing 10 give 330 / 110 = 3. The .01 keeps a rounding error from losing a
    /// column.
    /// </summary>
    private int ColumnsThatFit => Columns > 0 ? Columns : Math.Max(1, (int)((Rect.Size.X - PaddingAt(0) + Spacing.X + .01f) / (Cell.X + Spacing.X)));

    public override LayoutSize Wants(int axis)
    {
        int count = ChildCount;
        int columns = Columns;
        if (axis == 1) columns = ColumnsThatFit;
        else if (columns <= 0) columns = (int)MathF.Ceiling(MathF.Sqrt(count));
        float size = PaddingAt(axis) + Length(axis == 0 ? Math.Min(columns, count) : Rows(count, columns), axis);
        return new LayoutSize(axis == 0 && Columns <= 0 ? PaddingAt(0) + Cell.X : size, size, 0);
    }

    private protected override void ArrangeAxis(int axis)
    {
        int count = ChildCount, columns = ColumnsThatFit;
        float start = StartOf(Length(axis == 0 ? Math.Min(columns, count) : Rows(count, columns), axis), axis);
        int index = 0;
        for (int cell = 0; NextChild(ref index) is { } child; cell++)
            child.PlaceInParent(axis, start + (axis == 0 ? cell % columns : cell / columns) * (Cell[axis] + Spacing[axis]), Cell[axis]);
    }

    /// <summary>
    /// Rounds up, so 7 children in 3 columns take 3 rows.
    /// </summary>
    private static int Rows(int count, int columns) => (count + columns - 1) / columns;

    private float Length(int cells, int axis) => cells * Cell[axis] + Math.Max(0, cells - 1) * Spacing[axis];
}
