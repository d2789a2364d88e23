using System.Numerics;

namespace Tillory.Engine;

/// <summary>Children in cells of one size, row by row from the top.</summary>
public sealed class GridLayout : LayoutGroup
{
    public Vector2 Cell { get; set; } = new(100, 100);

    public Vector2 Spacing { get; set; }

    /// <summary>How many cells a row has; 0 for as many as fit.</summary>
    public int Columns { get; set; }
}
