using System.Numerics;

namespace Tillory.Common.Meta;

/// <summary>
/// Where the town's cells lie on the screen. A cell is a diamond, 200 wide and 100 high, and its point is the lowest corner; y goes up.
/// Between cells and the screen lies the iso plane: the grid seen from above, 100 for a cell.
/// </summary>
public static class IsoGrid
{
    public const float IsoGridCellSize = 100;

    private const float DepthStep = 250;

    public static Vector2 CartTopVertexOffset { get; } = new(0, 100);
    public static Vector2 CartRightVertexOffset { get; } = new(100, 50);
    public static Vector2 CartLeftVertexOffset { get; } = new(-100, 50);

    public static Vector2 GridToIso(Vector2 place) => (place - new Vector2(0.5f)) * IsoGridCellSize;

    public static Vector2 IsoToCartCoords(Vector2 iso) => new(iso.X - iso.Y, (iso.X + iso.Y) * 0.5f);

    public static Vector2 CartToIsoCoords(Vector2 cart) => new(cart.Y + cart.X * 0.5f, cart.Y - cart.X * 0.5f);

    public static Vector2 GridToCart(GridCoords cell) => GridToCart(cell.ToVector2());

    /// <param name="place">In cells, also between them.</param>
    public static Vector2 GridToCart(Vector2 place) => IsoToCartCoords(GridToIso(place));

    /// <summary>The cell that a point of the screen lies in.</summary>
    public static GridCoords CartToGrid(Vector2 cart)
    {
        Vector2 place = CartToPlace(cart);
        return new GridCoords((int)MathF.Floor(place.X), (int)MathF.Floor(place.Y));
    }

    /// <summary>The cell whose lowest corner is nearest to a point of the screen.</summary>
    public static GridCoords CartToNearestGrid(Vector2 cart)
    {
        Vector2 place = CartToPlace(cart);
        return new GridCoords((int)MathF.Round(place.X), (int)MathF.Round(place.Y));
    }

    /// <summary>The nearest lowest corner of a cell.</summary>
    public static Vector2 CartSnapToGrid(Vector2 cart) => GridToCart(CartToNearestGrid(cart));

    /// <summary>Greater orders are nearer to the player.</summary>
    public static float GetWorldZValueForSortingOrder(int order) => -order * DepthStep;

    private static Vector2 CartToPlace(Vector2 cart) => CartToIsoCoords(cart) / IsoGridCellSize + new Vector2(0.5f);
}
