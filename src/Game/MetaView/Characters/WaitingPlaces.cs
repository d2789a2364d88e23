using System.Numerics;

namespace Tillory.Common.Meta;

/// <summary>Whoever waits beside a road has a place there to themselves: all are seen, whichever building they wait for.</summary>
public sealed class WaitingPlaces(RuntimeMetaGridState grid)
{
    /// <summary>The longest line of people, in cells each way.</summary>
    private const int LongestLine = 6;

    /// <summary>The room that each of them has on the screen: at least the head of whoever stands behind is seen. In a crowd they stand closer.</summary>
    private const float Width = 80, WidthInCrowd = 45, Height = 90;

    /// <summary>At both edges of a cell. The middle of the road is free for those who walk, and only a crowd stands there too.</summary>
    private static readonly Vector2[] PlacesInCell = [new(.76f, .24f), new(.24f, .76f), new(.5f, .5f)];

    private readonly Dictionary<RuntimeMetaActiveCharacterState, (GridCoords Cell, Vector2 Place)> _taken = [];

    /// <summary>The nearest that is free, straight along a road, for anyone who has none yet.</summary>
    /// <returns>In cells.</returns>
    public Vector2 Take(RuntimeMetaActiveCharacterState character)
    {
        if (_taken.TryGetValue(character, out (GridCoords Cell, Vector2 Place) taken) && taken.Cell == character.CurCoords && IsOnRoad(taken.Place))
            return taken.Place;
        _taken.Remove(character);
        GridCoords cell = character.CurCoords;
        Vector2 place = FindFree(cell, Width) ?? FindFree(cell, WidthInCrowd) ?? cell.ToVector2() + PlacesInCell[0];
        _taken[character] = (character.CurCoords, place);
        return place;
    }

    public void Leave(RuntimeMetaActiveCharacterState character) => _taken.Remove(character);

    /// <param name="place">In cells.</param>
    public bool IsOnRoad(Vector2 place) => grid.TryGetPlacedRoadState(CellOf(place), out _);

    /// <inheritdoc cref="IsOnRoad"/>
    public static GridCoords CellOf(Vector2 place) => new((int)MathF.Floor(place.X), (int)MathF.Floor(place.Y));

    private Vector2? FindFree(GridCoords cell, float width)
    {
        if (FindFreeIn(cell, width) is { } here) return here;
        IReadOnlyList<GridCoords> ways = GridCoordsUtils.OrthogonalShifts;
        int closed = 0;
        for (int far = 1; far <= LongestLine; far++)
        {
            for (int i = 0; i < ways.Count; i++)
            {
                var next = new GridCoords(cell.X + ways[i].X * far, cell.Y + ways[i].Y * far);
                if (!grid.TryGetPlacedRoadState(next, out _)) closed |= 1 << i;
                if ((closed & 1 << i) == 0 && FindFreeIn(next, width) is { } place) return place;
            }
        }
        return null;
    }

    private Vector2? FindFreeIn(GridCoords cell, float width)
    {
        foreach (Vector2 shift in PlacesInCell)
            if (IsFree(cell.ToVector2() + shift, width)) return cell.ToVector2() + shift;
        return null;
    }

    private bool IsFree(Vector2 place, float width)
    {
        foreach ((_, Vector2 taken) in _taken.Values)
        {
            Vector2 way = IsoGrid.GridToCart(taken) - IsoGrid.GridToCart(place);
            if (MathF.Abs(way.X) < width && MathF.Abs(way.Y) < Height) return false;
        }
        return true;
    }
}
