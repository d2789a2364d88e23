/*
 * Checks a TileMap of slanted cells by drawing it or by asking which cell holds a point. The
 * constructor gives each test a fresh map, which the tests fill with sprites from Ground; the
 * texture names set there are what Drawn reports in drawing order. A cell x, y has its middle at
 * (x - y) * 10, (x + y) * 5, and the expected positions rest on that.
 */
using System.Numerics;

namespace Tillory.Engine.Tests.Drawing;

/// <summary>Cells 20 wide and 10 high: the camera sees 10 of them side by side and 10 above each other.</summary>
public class TileMapTests : DrawingTest
{
    private readonly TileMap _map;

    public TileMapTests() => _map = new Node("map").Add(new TileMap { CellWidth = 20 });

    [Fact]
    public void A_picture_lies_on_its_cell_and_only_what_is_in_view_is_drawn()
    {
        Sprite grass = Ground("grass");
        for (int x = -50; x <= 50; x++)
            for (int y = -50; y <= 50; y++) _map.Set(x, y, grass);
        // A cell covers 20 * 10 / 2 = 100 units and the view 200 * 100, so about 200 of the 10201
        // cells fit; the rest of the range is for cells cut by the edge.
        Assert.InRange(Draw().VertexCount / 4, 200, 300);

        _map.Clear();
        _map.Set(3, 1, grass);
        _map.Tint(3, 1, new Color(1, 0, 0));
        _map.Node.Position = new Vector3(-7, 2, 0);
        Vertex left = Draw().Vertices[0];
        // Its lowest corner is at 20 15, and the picture reaches 10 to both sides of it.
        Assert.Equal((new Vector2(20 - 10 - 7, 15 + 2), 0xFF0000FFu), (left.Position, left.Color));
        Camera.Node.Position = new Vector3(200, 0, 0);
        Assert.Equal(0, Draw().VertexCount);
    }

    /// <summary>
    /// 10.1, 0 is just past the right corner of cell 0, 0, so cell 1, -1 with its middle at 20, 0
    /// takes it.
    /// </summary>
    [Theory]
    [InlineData(0, 0, 0, 0)]
    [InlineData(0, 4.9f, 0, 0)]
    [InlineData(0, 5.1f, 1, 1)]
    [InlineData(9.9f, 0, 0, 0)]
    [InlineData(10.1f, 0, 1, -1)]
    [InlineData(-31, 14, 0, 3)]
    public void Each_point_lies_in_a_cell(float x, float y, int cellX, int cellY) => Assert.Equal((cellX, cellY), _map.CellAt(new Vector2(x, y)));

    [Fact]
    public void Roads_go_on_to_each_other_and_to_nothing_else()
    {
        Sprite[] sand = Ways("sand"), stone = Ways("stone");
        _map.Set(0, 1, Ground("grass"));
        _map.SetJoined(0, 0, sand);
        _map.SetJoined(1, 0, stone);
        _map.SetJoined(0, -1, sand);
        // Each digit is one side: 0010 is the neighbour at x - 1, 0100 the one at y + 1, and 1001
        // the two other sides. Grass was laid with Set and joins nothing.
        Assert.Equal("grass stone 0010 sand 1001 sand 0100", Drawn());
        _map.Remove(0, -1);
        // A plain Set takes the cell out of the joining, even with a road's picture, so 0, 0 loses
        // its last neighbour.
        _map.Set(1, 0, sand[0]);
        Assert.Equal("grass sand 0000", Drawn());
        Assert.Throws<ArgumentException>(() => _map.SetJoined(0, 0, sand[..4]));
    }

    [Fact]
    public void What_lies_below_a_full_cell_is_not_drawn()
    {
        TileMap roads = new Node("roads").Add(new TileMap { CellWidth = 20, Order = 1 });
        _map.Cover = roads;
        _map.Set(0, 0, Ground("grass"));
        roads.Set(0, 0, Ground("road"));
        Assert.Equal("road", Drawn());
        roads.Tint(0, 0, Color.White.WithAlpha(.5f));
        Assert.Equal("grass road", Drawn());
        roads.Enabled = false;
        Assert.Equal("grass", Drawn());
    }

    private static Sprite[] Ways(string name) => [.. Enumerable.Range(0, 16).Select(way => Ground($"{name} {way:b4}"))];

    private static Sprite Ground(string name)
    {
        Sprite picture = Picture(20, 10);
        picture.Texture.Name = name;
        return new Sprite(picture.Texture, picture.Uv) { Size = picture.Size, Area = picture.Area, Pivot = new Vector2(10, 0) };
    }
}
