namespace Tillory.Common.Meta;

/// <summary>
/// The cells that a kind of thing covers, and those next to them: a road on one of these leads in. All are given from the thing's own cell on.
/// </summary>
public sealed class MetaFootprint
{
    /// <summary>No cell of a thing lies further than this from its own, along x or along y.</summary>
    public const int MaxSide = 4;

    private readonly GridArea _flippedArea;
    private readonly GridCoords[] _entrances, _flippedEntrances;

    public MetaFootprint(GridArea area)
    {
        Area = area;
        _flippedArea = area.Flipped;
        _entrances = [.. area.GridCells.SelectMany(static cell => GridCoordsUtils.OrthogonalShifts.Select(shift => cell + shift)).Distinct()
            .Except(area.GridCells)];
        _flippedEntrances = [.. _entrances.Select(GridArea.Flip)];
    }

    /// <summary>One cell.</summary>
    public static MetaFootprint Road { get; } = new(new GridArea(new GridCoords(0, 0)));

    public GridArea Area { get; }

    /// <param name="isFlipped">Of a mirrored thing.</param>
    public GridArea GetArea(bool isFlipped) => isFlipped ? _flippedArea : Area;

    /// <inheritdoc cref="GetArea"/>
    public IReadOnlyList<GridCoords> GetEntrances(bool isFlipped) => isFlipped ? _flippedEntrances : _entrances;
}
