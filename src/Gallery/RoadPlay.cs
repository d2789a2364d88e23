/*
 * Lets the pointer edit a tile map of roads on a lawn. OnCreated lays the first roads, Update
 * tints the lawn cell under the pointer, and a click goes through Toggle. Cells are found through
 * Lawn but changed in Roads, so both maps must share one grid.
 */
using System.Numerics;

namespace Tillory.Gallery;

/// <summary>A lawn on which a tap lays a road or takes it away.</summary>
public sealed class RoadPlay : Component, IUpdate, IClicked
{
    private const int Reach = 12;

    private static readonly Color Hint = new(.8f, 1, .7f);

    private (int X, int Y) _hinted;

    public required TileMap Lawn { get; init; }

    public required TileMap Roads { get; init; }

    /// <summary>Sixteen pictures, see <see cref="TileMap.SetJoined"/>.</summary>
    public required List<Sprite> Sand { get; init; }

    /// <inheritdoc cref="Sand"/>
    public required List<Sprite> Stone { get; init; }

    public void OnClicked(Touch touch) => Toggle(Lawn.CellAt(new Vector2(touch.WorldPosition.X, touch.WorldPosition.Y)));

    public void Update()
    {
        // The old cell is whitened first; in the other order a resting pointer would lose its
        // hint.
        Lawn.Tint(_hinted.X, _hinted.Y, Color.White);
        Vector3 pointed = Touch.ToWorld(Pointer.Position);
        _hinted = Lawn.CellAt(new Vector2(pointed.X, pointed.Y));
        Lawn.Tint(_hinted.X, _hinted.Y, Hint);
    }

    protected override void OnCreated()
    {
        for (int i = -Reach; i <= Reach; i++) Roads.SetJoined(i, 0, Stone);
        for (int i = 1; i < 5; i++) Toggle((2, i));
    }

    private void Toggle((int X, int Y) cell)
    {
        // Stone goes as well as sand, but what is laid again is sand.
        if (Roads.Covers(cell.X, cell.Y)) Roads.Remove(cell.X, cell.Y);
        else Roads.SetJoined(cell.X, cell.Y, Sand);
    }
}
