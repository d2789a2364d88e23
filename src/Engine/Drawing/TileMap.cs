using System.Numerics;

namespace Tillory.Engine;

/// <summary>
/// Ground made of cells. Each is a diamond half as high as it is wide: x grows to the upper right, y to the upper left, and the object stands in
/// the middle of the cell 0 0. A picture lies with its pivot on the lowest corner of its cell.
/// </summary>
public sealed class TileMap : Drawable
{
    private readonly Dictionary<(int X, int Y), Cell> _cells = [];

    public float CellWidth { get; set; } = 200;

    /// <summary>Tints everything.</summary>
    public Color Color { get; set; } = Color.White;

    /// <summary>Lies above this one: of a cell that it fills, nothing below is seen or drawn.</summary>
    public TileMap? Cover { get; set; }

    private Vector2 Half => new(CellWidth / 2, CellWidth / 4);

    public void Set(int x, int y, Sprite picture) => Set(x, y, [picture]);

    /// <summary>Lays something that goes on to its neighbours, such as a road: to all that are laid with this call, whatever they look like.</summary>
    /// <param name="ways">
    /// A picture for each way to go on. In its number, x + 1 counts 8, y + 1 counts 4, x - 1 counts 2 and y - 1 counts 1.
    /// </param>
    public void SetJoined(int x, int y, IReadOnlyList<Sprite> ways)
    {
        if (ways.Count != 16) throw new ArgumentException($"There are 16 ways to go on, and pictures for {ways.Count}.", nameof(ways));
        Set(x, y, ways);
    }

    /// <summary>Something lies on this cell.</summary>
    public bool Covers(int x, int y) => _cells.ContainsKey((x, y));

    public void Remove(int x, int y)
    {
        if (_cells.Remove((x, y))) JoinNeighbours(x, y);
    }

    public void Clear() => _cells.Clear();

    /// <summary>Tints one cell, until something else is laid there.</summary>
    public void Tint(int x, int y, Color color)
    {
        if (_cells.TryGetValue((x, y), out Cell? cell)) cell.Color = color;
    }

    /// <summary>The cell at a point of the world.</summary>
    public (int X, int Y) CellAt(Vector2 world)
    {
        Vector3 place = Node.ToLocal(new Vector3(world, 0));
        float column = place.X / Half.X, row = place.Y / Half.Y;
        return ((int)MathF.Floor((row + column + 1) / 2), (int)MathF.Floor((row - column + 1) / 2));
    }

    /// <summary>Only what the camera sees, from back to front.</summary>
    protected internal override void Draw(DrawList list)
    {
        if (_cells.Count == 0) return;
        Matrix3x2 place = Node.World;
        Rect view = list.View;
        Vector3 a = Node.ToLocal(new Vector3(view.X, view.Y, 0)), b = Node.ToLocal(new Vector3(view.Right, view.Top, 0));
        (int left, int right) = Reach(a.X / Half.X, b.X / Half.X);
        (int near, int far) = Reach(a.Y / Half.Y, b.Y / Half.Y);
        for (int row = far; row >= near; row--)
            for (int column = left + (left + row & 1); column <= right; column += 2)
                if (Find((row + column) / 2, (row - column) / 2) is { } cell) Draw(list, cell, new Vector2(column, row - 1) * Half, place);
    }

    private Cell? Find(int x, int y) => _cells.GetValueOrDefault((x, y)) is { } cell && Cover?.Hides(x, y) != true ? cell : null;

    private bool Hides(int x, int y) => IsActiveAndEnabled && _cells.GetValueOrDefault((x, y)) is { } cell && (cell.Color * Color).A >= 1;

    private void Draw(DrawList list, Cell cell, Vector2 corner, in Matrix3x2 place)
    {
        Sprite picture = cell.Picture;
        Vector2 low = corner - picture.Pivot;
        list.AddSprite(picture, place, new Rect(low.X, low.Y, picture.Size.X, picture.Size.Y), (cell.Color * Color).Premultiplied);
    }

    private static (int From, int To) Reach(float a, float b) => ((int)MathF.Floor(Math.Min(a, b)) - 1, (int)MathF.Ceiling(Math.Max(a, b)) + 1);

    private void Set(int x, int y, IReadOnlyList<Sprite> ways)
    {
        _cells[(x, y)] = new Cell(ways);
        Join(x, y);
        JoinNeighbours(x, y);
    }

    private void JoinNeighbours(int x, int y)
    {
        Join(x + 1, y);
        Join(x, y + 1);
        Join(x - 1, y);
        Join(x, y - 1);
    }

    private void Join(int x, int y)
    {
        if (!_cells.TryGetValue((x, y), out Cell? cell) || !cell.IsJoined) return;
        cell.Way = (IsJoined(x + 1, y) ? 8 : 0) + (IsJoined(x, y + 1) ? 4 : 0) + (IsJoined(x - 1, y) ? 2 : 0) + (IsJoined(x, y - 1) ? 1 : 0);
    }

    private bool IsJoined(int x, int y) => _cells.TryGetValue((x, y), out Cell? cell) && cell.IsJoined;

    private sealed class Cell(IReadOnlyList<Sprite> ways)
    {
        public bool IsJoined => ways.Count > 1;
        public int Way { get; set; }
        public Sprite Picture => ways[Way];
        public Color Color { get; set; } = Color.White;
    }
}
