namespace Tillory.Common.Meta;

/// <summary>A straight lane of the highway.</summary>
public sealed class HighwayLaneSetup
{
    /// <summary>One sees the cars from the front.</summary>
    public bool IsFront { get; init; }

    public required GridCoords StartGridCoords { get; init; }
    public required GridCoords EndGridCoords { get; init; }

    /// <summary>From the start to the end, both included.</summary>
    public IEnumerable<GridCoords> Cells =>
        from x in Between(StartGridCoords.X, EndGridCoords.X) from y in Between(StartGridCoords.Y, EndGridCoords.Y) select new GridCoords(x, y);

    private static IEnumerable<int> Between(int start, int end) => Enumerable.Range(Math.Min(start, end), Math.Abs(end - start) + 1);
}
